/** The clocks stand where the real server has them, whatever zone this machine is in: imported before all that looks at them. */
process.env.TZ = 'Asia/Shanghai'
