"""Whole runs from the hub to the last boss, with the figures of an average player."""
import random
from collections import Counter

from doors import Doors, Rewards
from hero import Hero, worth
from waves import Waves

FIGHTS = ('Transition', 'Encounter', 'Boss', 'Challenge')
REWARDS = {'Transition': 1, 'Encounter': 1, 'Boss': 1, 'Rewards': 1, 'Recover': 2, 'Challenge': 1}
DROPPED_AT_ONCE = ('Rewards', 'Recover', 'Challenge')
SPRING = 50
RUNS_WITHOUT_RESTART = 5  # some counters are only reset when the game is started again

# The figures of an average player.
BARE_DAMAGE = 21  # damage per second that hits monsters, without wishes; the time for moving and dodging is included
WAVE_SECONDS = 3.5  # until the monsters have appeared and the hero has reached them
FIGHT_END, CHOICE, DOOR, BOSS_MEETING = 3.0, 8.0, 8.0, 9.0  # DOOR: to the reward, the exit and the next room
BLOWS_TAKEN = 0.28  # hits that a monster lands before it dies
BOSS_BLOWS_A_SECOND = 0.075
CHALLENGE_SECONDS = 45
CHALLENGE_TAKEN = 0.7  # share of players who start the challenge and win it


class DeadEnd(Exception):
    pass


class Run:
    def __init__(self, data, doors, rewards, role, statistics):
        self.data, self.doors, self.rewards, self.statistics = data, doors, rewards, statistics
        self.hero = Hero(data, role)
        self.health = self.maxHealth = data.roles[role]['Health']
        self.lives, self.seconds, self.alive = 1, 0.0, True
        self.passed = self.chapterPassed = -1
        rewards.metaTaken = 0
        doors.reset()
        doors.load(data.firstChapter)

    def play(self):
        chapter, index, room, reward = self.data.firstChapter, 0, self.data.rooms[1000], None
        while True:
            following = self.following(chapter, index)
            if index:
                self.doors.enter(room, self.passed)
                self.statistics[f'room {room["LevelType"]}'] += 1
                self.statistics['rooms'] += 1
            category = self.rewards.category(following[0], self.passed) if following else None
            if reward and reward[0] == 'RemouldHammer' and self.rewards.hammerSections:
                self.rewards.hammerSections.pop(0)
            promised = [reward[1]] if reward and reward[1] and room['LevelType'] in DROPPED_AT_ONCE else []
            exits = self.fillDoors(room, index, following, category, promised) if following else []
            self.visit(chapter, index, room, reward, exits)
            if not following:
                if room['LevelType'] != 'Boss':
                    raise DeadEnd(f'run ends in {room["ID"]}')
                return
            if room['LevelType'] == 'Boss':
                raise DeadEnd(f'boss {room["ID"]} before the last room')
            if following[0] != chapter:
                self.chapterPassed = 0
            chapter, index = following
            room, reward = random.choice(exits)
            self.seconds += DOOR

    def following(self, chapter, index):
        row = self.data.chapters[chapter]
        if index < row['LevelRoomNum']:
            return chapter, index + 1
        return (row['FollowUpChapterID'], 1) if row['FollowUpChapterID'] else None

    def fillDoors(self, room, index, following, category, promised):
        exits = []
        for side in room['ExitDirs']:
            where = f'door {side} of room {room["ID"]}, chapter {following[0]} room {following[1]}'
            kind = self.doors.roomType(*following, category, side, self.passed)
            if not kind:
                raise DeadEnd(f'{where}: no kind of room')
            behind = self.doors.room(following[1], kind, side, room)
            if not behind:
                raise DeadEnd(f'{where}: no {kind} room')
            reward = self.rewards.draw(
                category, behind, self.hero, index, promised, [reward for _, reward in exits], following[1]
            )
            if bool(reward) != (kind in REWARDS):
                raise DeadEnd(f'{where}: {kind} room with reward {reward}')
            exits.append((behind, reward))
        if not exits:
            raise DeadEnd(f'room {room["ID"]} has no exit')
        return exits

    def visit(self, chapter, index, room, reward, exits):
        kind = room['LevelType']
        if kind in ('Transition', 'Encounter', 'Boss'):
            self.fight(chapter, index, room)
        if kind == 'Challenge' and reward[0] == 'BlasphemyFlagstone':
            self.fight(chapter, index, room)
            if random.random() < CHALLENGE_TAKEN:
                gods = [other[1] for _, other in exits if other and other[1]]
                extra = self.rewards.draw(
                    'InGame', room, self.hero, index, gods, [other for _, other in exits], index + 1
                )
                if not extra:
                    raise DeadEnd(f'no second reward in challenge {room["ID"]}')
                self.takeReward(room, extra)
        if reward and kind != 'Boss':
            self.takeReward(room, reward)
        if kind == 'Recover':
            self.heal(SPRING)
        if kind == 'DoubleBlessing':
            self.heal(2 * SPRING)
        if kind in ('Transition', 'Encounter', 'Boss') or not reward:
            self.passed, self.chapterPassed = (0, 0) if kind == 'Home' else (self.passed + 1, self.chapterPassed + 1)

    def heal(self, points):
        self.health = min(self.maxHealth, self.health + points)
        self.statistics['healed'] += points
        self.seconds += 3

    def fight(self, chapter, index, room):
        waves = Waves(self.data, chapter, index, room, max(self.chapterPassed, 0)).waves
        damage = BARE_DAMAGE * (1 + self.hero.strength())
        taken, seconds = 0, FIGHT_END
        for wave in waves:
            if not wave or sum(count for _, _, count in wave) < 1:
                raise DeadEnd(f'a wave without monsters in {room["ID"]}')
            seconds += WAVE_SECONDS
            for row, elite, count in wave:
                health = row['NormalHP'] + (row['EliteShield'] if elite else 0)
                blow = sum(self.data.skills[number]['VariableValue0'] for number in row['Skills']) / len(row['Skills'])
                seconds += count * health / damage
                boss = row['Category'] == 'Boss'
                taken += (
                    BOSS_BLOWS_A_SECOND * blow * health / damage
                    if boss
                    else count * blow * BLOWS_TAKEN * (1.6 if elite else 1)
                )
                self.statistics['bosses' if boss else 'elites' if elite else 'common monsters'] += count
                self.statistics['monsters'] += count
        if room['LevelType'] == 'Challenge':
            seconds = min(seconds, CHALLENGE_SECONDS + FIGHT_END)
        if room['LevelType'] == 'Boss':
            seconds += BOSS_MEETING
            self.statistics['boss seconds'] += seconds
        else:
            self.statistics[f'fights {chapter}'] += 1
            self.statistics[f'fight seconds {chapter}'] += seconds
            self.statistics[f'fight damage {chapter}'] += taken
            self.statistics[f'fight power {chapter}'] += damage
            self.statistics[f'fight monsters {chapter}'] += sum(count for wave in waves for _, _, count in wave)
        self.seconds += seconds
        self.statistics['waves'] += len(waves)
        self.statistics['damage taken'] += taken
        self.health -= taken * random.uniform(0.3, 1.7)
        if self.health <= 0 and self.lives:
            self.lives, self.health = 0, self.maxHealth
        if self.health <= 0 and self.alive:
            self.alive = False  # the run goes on without the hero, to test the remaining doors
            self.statistics[f'falls in chapter {chapter}'] += 1

    def takeReward(self, room, reward):
        kind, god = reward
        self.statistics[f'reward {kind}'] += 1
        self.statistics['rewards'] += 1
        self.seconds += CHOICE if kind in ('BlasphemyFlagstone', 'IntensifyGuava', 'RemouldHammer') else 1
        if kind == 'BlasphemyFlagstone':
            offers = self.hero.offers(god, room)
            if not offers:
                raise DeadEnd(f'{god} has nothing to offer')
            self.statistics['offers'] += len(offers)
            self.statistics['flagstones'] += 1
            wish, quality = max(random.sample(offers, min(2, len(offers))), key=lambda offer: worth(*offer))
            self.hero.take(wish, quality)
            self.statistics[f'wish {wish["WishType"]}'] += 1
        elif kind == 'IntensifyGuava':
            candidates = [
                entry
                for entry in self.hero.owned.values()
                if entry[0]['Category'] == 'God'
                and entry[0]['WishType'] in ('Main', 'Minor')
                and entry[0]['GodType'] != 'Hermes'
            ]
            if not candidates:
                raise DeadEnd('a golden guava and no wish to raise')
            wish, level, quality = random.choice(candidates)
            self.hero.owned[wish['ID']] = (wish, level + 1, quality)
        elif kind == 'RemouldHammer':
            wishes = self.hero.availableRemoulds()
            if not wishes:
                raise DeadEnd('a hammer and no remould wish')
            self.hero.take(random.choice(wishes))
        elif kind == 'BloodCrystal':
            worthOfIt = self.data.props['BloodCrystal']['Value']
            self.maxHealth += worthOfIt
            self.health += worthOfIt


def play(arguments):
    """A share of the runs, with its own seed: (data, number of runs, seed) -> (statistics, dead ends)."""
    data, runs, seed = arguments
    random.seed(seed)
    statistics, deadEnds, doors, rewards = Counter(), Counter(), Doors(data), None
    for number in range(runs):
        if number % RUNS_WITHOUT_RESTART == 0:
            rewards = Rewards(data)
        run = Run(data, doors, rewards, random.choice(list(data.roles)), statistics)
        try:
            run.play()
        except DeadEnd as end:
            deadEnds[str(end)] += 1
        statistics['runs'] += 1
        statistics['seconds'] += run.seconds
        statistics['strength'] += run.hero.strength()
        statistics['reached the end'] += run.alive
    return statistics, deadEnds
