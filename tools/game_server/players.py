"""The server's data: players with their devices and accounts, login tokens, profiles, and received events."""
import json
import secrets
import time

TOKEN_LIFE = 3600  # seconds


class Refused(Exception):
    """Refuses a request with an error code."""

    def __init__(self, code, text):
        super().__init__(text)
        self.code = code


class Players:
    def __init__(self, file=None):
        self.file = file
        self.known, self.tokens, self.replaced, self.events, self.ahead = {}, {}, [], [], 0
        if file and file.exists():
            kept = json.loads(file.read_text())
            self.known = {int(id): player for id, player in kept['players'].items()}
            self.tokens, self.replaced, self.events = kept['tokens'], kept['replaced'], kept['events']

    def save(self):
        if self.file:
            kept = {'players': self.known, 'tokens': self.tokens, 'replaced': self.replaced, 'events': self.events}
            beside = self.file.with_suffix('.new')
            beside.write_text(json.dumps(kept))
            beside.replace(self.file)

    def shown(self):
        """All data except for tokens."""
        players = [{key: value for key, value in player.items() if key != 'refresh'} for player in self.known.values()]
        return {'players': players, 'events': self.events}

    def now(self):
        return time.time() + self.ahead

    # Accounts. `how` is device, facebook, apple or email.
    def owner(self, how, name):
        return next((player for player in self.known.values() if name and name in player[how]), None)

    def new(self, how, name):
        id = max(self.known, default=0) + 1
        player = {'id': id, 'device': [], 'facebook': [], 'apple': [], 'email': [], 'group': '', 'profile': None, 'refresh': ''}
        player[how].append(name)
        self.known[id] = player
        return player

    def bind(self, player, how, name, taken):
        owner = self.owner(how, name)
        if owner and owner is not player:
            raise Refused(taken, 'this account belongs to another player')
        player[how] = [name]

    # Tokens
    def by_refresh(self, token):
        if token in self.replaced:
            raise Refused(17, 'the refresh token was replaced')
        player = next((player for player in self.known.values() if player['refresh'] == token), None)
        if not player:
            raise Refused(17, 'the refresh token is unknown')
        return player

    def log_in(self, player):
        self.replace_refresh(player)
        token = secrets.token_hex(16)
        self.tokens[token] = [player['id'], self.now() + TOKEN_LIFE]
        return token

    def replace_refresh(self, player):
        if player['refresh']:
            self.replaced.append(player['refresh'])
        player['refresh'] = secrets.token_hex(16)

    def by_token(self, token):
        id, end = self.tokens.get(token, (None, 0))
        if id is None or end < self.now():
            raise Refused(16, 'no valid login')
        return self.known[id]
