"""The orders of tests and browsers below /test/: see README.md."""
from aiohttp import web

from . import endpoints, wire

FAULTS = ('cut', 'lose-reply', 'twice', 'wrong-key', 'broken-gzip', 'no-code', 'short-ack', 'no-ack', 'no-range')
FAULTS_WITH_NUMBER = ('status', 'late', 'code', 'slow')


def check_fault(where, what):
    """Refuses misspelt orders, which would otherwise have no effect."""
    if not endpoints.is_known(where) and '.' not in where:
        raise ValueError(f'{where} is neither a request nor a file')
    kind, _, number = what.partition('=')
    if what not in FAULTS and not (kind in FAULTS_WITH_NUMBER and float(number) >= 0):
        raise ValueError(f'{what} isn\'t known')


def attach(app, server, socket):
    players = server.players

    async def state(_):
        return web.json_response(players.shown())

    async def fault(request):
        query = request.query
        check_fault(query['request'], query['do'])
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
        for namespace in list(socket.manager.get_namespaces()):  # empty before the first socket
            for id in list(socket.manager.get_participants(namespace, None)):
                await socket.disconnect(id[0] if isinstance(id, tuple) else id)
        return done()

    async def push(request):
        name = request.query['name']
        if name not in server.messages:
            raise ValueError(f'{name} is no message')
        body, _ = wire.wrap(server.secret.encode(), server.messages[name]().SerializeToString(), False)
        await socket.emit('/push', (name, body))
        return done()

    def done():
        players.save()
        return web.Response(text='done\n')

    def obeying(handler):
        async def obey(request):
            try:
                return await handler(request)
            except KeyError as missing:
                return web.Response(status=400, text=f'{missing.args[0]} is missing\n')
            except ValueError as mistake:
                return web.Response(status=400, text=f'{mistake}\n')
        return obey

    for handler in (state, fault, expire, other_device, newer_profile, force, clock, drop, push):
        app.router.add_get('/test/' + handler.__name__.replace('_', '-'), obeying(handler))
