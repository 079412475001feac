"""The monsters of a fighting room."""
import math
import random

from data import pick


def sample(pool, number):
    return random.sample(pool, min(number, len(pool)))


class Waves:
    """waves: for every wave a list of (monster row, elite, number)."""

    def __init__(self, data, chapter, index, room, chapterPassed):
        self.data, self.room = data, room
        self.algorithm = data.algorithms[
            room['MonsterGenAlgorithmID'] or data.chapters[chapter]['MonsterGenAlgorithmID']
        ]
        self.elitesAllowed = index not in data.chapters[chapter]['UnEliteableSection']
        groups = room['MonsterGenGroups']
        if (
            room['LevelType'] == 'Boss'
            or groups
            and groups != [0]
            and room['LevelType'] != 'Challenge'
            and random.random() < 0.1
        ):
            self.waves = [self.template()]
            return
        A, challenge = self.algorithm, room['LevelType'] == 'Challenge'
        score = A['BaseDifficultyScore'] + A['DifficultyScoreIncrement'] * chapterPassed
        if challenge:
            score = max(score * A['ChallengeDifficultyCoefficient'], A['MinChallengeDifficulty'])
            count, self.mostAlive = 1, A['MaxActiveEnemy']
        else:
            count = random.randint(A['MinMonsterWaveNum'], A['MaxMonsterWaveNum'])
            self.mostAlive = int(min(A['ActiveEnemyBase'] + A['ActiveEnemyIncrement'] * index, A['MaxActiveEnemy']))
        normals = data.normals[room['ThemeID']]
        self.elites = sample(normals, random.randint(1, A['MaxEliteTypeNum']))
        self.commons = sample(
            [number for number in normals if number not in self.elites],
            random.randint(A['MinCommonMonsterTypeNum'], A['MaxCommonMonsterTypeNum']),
        )
        self.wavesWithoutElites = 0
        shares = data.ratios[count]['RatioDistribution']
        self.waves = [self.wave(score * shares[i], i + 1, challenge) for i in range(count)]

    def template(self):
        group = self.data.groups[pick(list(zip(self.room['MonsterGenGroups'], self.room['MonsterGroupRandomWeight'])))]
        return [
            (self.data.monsters[number], elite == 1, count)
            for number, count, elite in zip(
                group['FirstWaveMonsters'], group['FirstWaveMonsterNum'], group['FirstWaveEliteStatus']
            )
        ]

    def wave(self, rating, index, challenge):
        distance = self.algorithm['EliteCoefficient'] - self.wavesWithoutElites
        odds = min(1 / distance if distance else 1, 1) if self.elitesAllowed else 0
        elites = sample(self.elites, min(index, len(self.elites)))
        commons = sample(self.commons, len(self.commons) if challenge else random.randint(1, len(self.commons)))
        hasElites = 0 < odds and random.random() <= odds
        self.wavesWithoutElites = 0 if hasElites else self.wavesWithoutElites + 1
        kinds = [(number, True) for number in elites if hasElites] + [(number, False) for number in commons]
        spent, result = 0, []
        for slice_, (number, elite) in enumerate(kinds, 2):
            row = self.data.monsters[number]
            share = rating / slice_ + rating / slice_ / 3 * random.gauss(self.algorithm['FluctuateCoefficient'], 0.1)
            target = rating - spent if len(kinds) == 1 else min(rating - spent, share)
            unit = row['EliteDifficultyRating' if elite else 'DifficultyRating']
            count = max(1, math.floor((target if target >= 0 else 1) / unit + 0.5))
            spent += unit * count
            result.append((row, elite, count))
        return result
