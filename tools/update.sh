#!/bin/sh
# `sh tools/update.sh /srv/app` lays the built app, dist/, into the folder that is served.
#
# Members who have the app open go on with the code that is replaced: it stays for 30 days from now on.
set -e
served=${1:?'name the folder that is served, such as /srv/app'}
[ -d dist/assets ] || { echo 'There is no dist/ here. "npm run build" writes it.' >&2; exit 1; }
umask a+rx,o-w # the web server reads what is laid here; in a group others may lay the next update
mkdir -p "$served/dist/assets"
[ -e "$served/updated" ] || touch -t 197001020000 "$served/updated"
exec 9>>"$served/lock"
flock 9 # one update after the other

next=$served/dist/unfinished # on the disk of dist/, which may be a link: only there can files be renamed
trap 'rm -rf "$next"' EXIT
trap 'exit 1' HUP INT TERM
rm -rf "$next" # of an update that was killed
mkdir "$next"

# What the last update has laid is replaced today.
find "$served/dist/assets" -type f -newer "$served/updated" -exec touch {} +
touch "$next/updated"
sleep 1 # so that all that follows is newer

# Never with -a: by the dates of the build, files may go at once.
cp -r --no-preserve=mode dist/. "$next/dist" # on a full disk it ends here, and the app stays as it was
# With -lf each file takes its place whole, by renaming: nobody gets half of one.
cp -rlf "$next/dist/assets" "$served/dist/" # first, so that the new app finds all of its code
cp -rlf "$next/dist/." "$served/dist/"
mv -f "$next/updated" "$served/updated" # last: after a failed update the next one still knows what members have open
find "$served/dist/assets" -type f -mtime +30 -delete

own=$served/settings.json
[ -e "$own" ] || exit 0
for name in $(sed -n 's/^  "\([^"]*\)":.*/\1/p' dist/settings.json); do
  grep -q "\"$name\"" "$own" || echo "$own lacks \"$name\": docs/server.md tells what it is. The app starts all the same."
done
