"""The server: one port for requests, the Socket.IO channel, files and orders."""
import argparse
import asyncio
import json
import pathlib
import sys

from aiohttp import web

from . import channel, endpoints, messages, orders, wire
from . import web as requests
from .answers import answer
from .players import Players, Refused

ROOT = pathlib.Path(__file__).resolve().parents[2]
SETTINGS = ROOT / 'content/resources/Settings/ConfigurationController.json'
SECRET = 'API_Server_Secret_Beta'  # in these settings


class Server:
    def __init__(self, arguments):
        self.secret = json.loads(SETTINGS.read_text())[SECRET]
        self.messages = messages.load()
        self.players = Players(arguments.state)
        self.faults = []  # [request, what, times]

    def tell(self, line):
        print(line, flush=True)

    def milliseconds(self):
        return int(self.players.now() * 1000)

    def fault(self, name):
        """The fault that was ordered for the next answer to this request, or ''."""
        for fault in self.faults:
            if fault[0] == name:
                fault[2] -= 1
                if fault[2] == 0:
                    self.faults.remove(fault)
                return fault[1]
        return ''

    def serve(self, name, body, packed, token, fault):
        """Code, text, and the reply's bytes."""
        if fault.startswith('code='):
            return int(fault.removeprefix('code=')), 'as ordered', b''
        try:
            request = self.messages[name].FromString(wire.unwrap(self.secret.encode(), body, packed))
        except Exception as mistake:  # the libraries raise many kinds of errors for damaged bytes
            text = f'the body can\'t be read: is it encrypted with this server\'s {SECRET}?'
            self.tell(f'{name}: {text} ({type(mistake).__name__})')
            return 2, text, b''
        try:
            player = self.players.by_token(token) if endpoints.needs_login(name) else None
            reply = answer(name, request, player, self)
            code, text = 0, ''
        except Refused as refused:
            code, text, reply = refused.code, str(refused), getattr(refused, 'reply', None)
        self.players.save()
        self.tell(f'{name}: {text or "done"}')
        return code, text, reply.SerializeToString() if reply else b''


def read_arguments():
    parser = argparse.ArgumentParser(description='A small game server on this machine, for the game and its tests.')
    parser.add_argument('--port', type=int, default=8642, help='0: a free one; the first line printed is the address')
    parser.add_argument('--state', type=pathlib.Path, help='keep players in this file')
    parser.add_argument('--files', type=pathlib.Path, default=ROOT / 'build/play/content/delivery/server',
                        help='what lies below /res/')
    return parser.parse_args()


async def run(arguments):
    server = Server(arguments)
    app = web.Application(client_max_size=64 << 20)
    socket = channel.attach(app, server)
    orders.attach(app, server, socket)
    app.router.add_get('/res/{path:.*}', requests.files(server, arguments.files))
    app.router.add_route('*', '/{path:.*}', requests.handler(server))
    runner = web.AppRunner(app)
    await runner.setup()
    site = web.TCPSite(runner, '127.0.0.1', arguments.port)
    try:
        await site.start()
    except OSError as mistake:
        sys.exit(f'This port can\'t be used: {mistake.strerror}')
    port = site._server.sockets[0].getsockname()[1]
    server.tell(f'http://127.0.0.1:{port}')
    if arguments.port == 0:  # for tests: the server ends when the test closes its stdin
        await asyncio.get_running_loop().run_in_executor(None, sys.stdin.read)
    else:
        await asyncio.Event().wait()


def main():
    try:
        asyncio.run(run(read_arguments()))
    except KeyboardInterrupt:
        pass
