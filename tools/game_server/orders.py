"""What tests and browsers may ask for: see README.md."""
from aiohttp import web

from . import wire


def attach(app, server, socket):
    players = server.players

    async def state(_):
        return web.json_response(players.shown())

    async def fault(request):
        query = request.query
        server.faults.append([query['request'], query['do'], int(query.get('times', 1))])
        return web.json_response(server.faults)

    async def expire(_):
        players.tokens.clear()
        return done()

    async def other_device(_):
        for player in players.known.values():
            players.replace_refresh(player)
        return done()

    async def newer_profile(request):
        for player in players.known.values():
            if player['profile']:
                player['profile']['version'] += int(request.query.get('by', 1))
        return done()

    async def force(_):
        for player in players.known.values():
            if player['profile']:
                player['profile'].update(force=True, given=False)
        return done()

    async def clock(request):
        players.ahead += float(request.query['seconds'])
        return done()

    async def drop(_):
        for id in list(socket.manager.get_participants('/', None)):
            await socket.disconnect(id[0] if isinstance(id, tuple) else id)
        return done()

    async def push(request):
        name = request.query['name']
        body, _ = wire.wrap(server.secret.encode(), server.messages[name]().SerializeToString(), False)
        await socket.emit('/push', (name, body))
        return done()

    def done():
        players.save()
        return web.Response(text='done\n')

    for handler in (state, fault, expire, other_device, newer_profile, force, clock, drop, push):
        app.router.add_get('/test/' + handler.__name__.replace('_', '-'), handler)
