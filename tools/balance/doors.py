"""Chooses the type of room, the room and the reward behind each door."""
import random

from data import pick


class Doors:
    """A chapter's pools of rooms and the run's counters. They are kept between runs, as in the save."""

    def __init__(self, data):
        self.data = data
        self.bossIndex = 0
        self.reset()

    def reset(self):
        self.chapter, self.lastScene, self.bossSide = None, '', None
        self.selectable, self.replenish = {}, {}
        self.generated, self.lastGenerated, self.entered, self.lastEntered = {}, {}, {}, {}

    def load(self, chapter):
        row = self.data.chapters[chapter]
        self.chapter, self.bossSide = chapter, None
        self.selectable, self.replenish = {}, {}
        sections = [self.data.sections[number] for number in row['DistributionSections']]
        for section in sections:
            if section['LevelType'] == 'Boss':
                self.bossIndex = section['SectionMin']
        kinds = {section['LevelType'] for section in sections}
        theme = random.choice(row['Themes'])
        for room in self.data.tables['LevelRoom']:
            if room['ThemeID'] != theme or room['LevelType'] not in kinds:
                continue
            if room['LevelType'] == 'Boss':
                self.bossSide = room['EntranceDirs'][0]
            for side in room['EntranceDirs']:
                self.selectable.setdefault((room['LevelType'], side), []).append(room)
                if room['IsRepeatable']:
                    self.replenish.setdefault((room['LevelType'], side), []).append(room)

    def canGenerate(self, section, index, category, side, passed):
        kind = section['LevelType']
        base = self.data.levelBases.get(kind)
        if not section['SectionMin'] <= index <= section['SectionMax'] or base is None:
            return False
        if base['CanDropPropCategory'] and category not in base['CanDropPropCategory']:
            return False
        if section['CanEnterTimes'] and self.entered.get(kind, 0) >= section['CanEnterTimes']:
            return False
        if section['CanGenerateTimes'] and self.generated.get(kind, 0) >= section['CanGenerateTimes']:
            return False
        if base['GenIntervalValue'] > 0:
            last = {'Generate': self.lastGenerated, 'Enter': self.lastEntered}.get(base['GenIntervalType'])
            if last is None or passed - last.get(kind, 0) <= base['GenIntervalValue']:
                return False
        rooms = self.selectable.setdefault((kind, side), [])
        if len(rooms) == 1 and rooms[0]['SceneRes'] == self.lastScene:
            rooms.clear()
        if not rooms:
            rooms += self.replenish.get((kind, side), [])
        leaving = next((room for room in rooms if room['SceneRes'] == self.lastScene), None)
        if leaving:
            rooms.remove(leaving)
        return bool(rooms)

    def roomType(self, chapter, index, category, side, passed):
        if chapter != self.chapter:
            self.load(chapter)
        sections = [self.data.sections[number] for number in self.data.chapters[chapter]['DistributionSections']]
        candidates = [section for section in sections if self.canGenerate(section, index, category, side, passed)]
        certain = [
            section
            for section in candidates
            if section['CertainlyGenerate']
            and not self.generated.get(section['LevelType'])
            and section['SectionMax'] == index
        ]
        if certain:
            chosen = max(certain, key=lambda section: section['Priority'])
        else:
            chosen = pick([(section, section['RandomWeight']) for section in candidates]) if candidates else None
        if chosen is None:
            return None
        kind = chosen['LevelType']
        self.generated[kind] = self.generated.get(kind, 0) + 1
        self.lastGenerated[kind] = passed
        return kind

    def room(self, index, kind, side, leaving):
        rooms = self.selectable.get((kind, side), [])
        if rooms and index + 1 == self.bossIndex:
            rooms = [room for room in rooms if room['ExitDirs'] == [self.bossSide]]
            if not rooms:
                return next(
                    (
                        room
                        for room in self.replenish.get((kind, side), [])
                        if room is not leaving
                        and room['SceneRes'] != self.lastScene
                        and room['ExitDirs'] == [self.bossSide]
                    ),
                    None,
                )
        return random.choice(rooms) if rooms else None

    def enter(self, room, passed):
        kind = room['LevelType']
        self.entered[kind] = self.entered.get(kind, 0) + 1
        self.lastEntered[kind] = passed
        self.lastScene = room['SceneRes']
        for rooms in self.selectable.values():
            rooms[:] = [other for other in rooms if other['SceneRes'] != self.lastScene]


WEIGHT_PLACES = {
    'BlasphemyFlagstone': 3,
    'BuildingMaterials': 1,
    'IntensifyGuava': 3,
    'RemouldHammer': 5,
    'BloodCrystal': 4,
}


class Rewards:
    def __init__(self, data):
        self.data = data
        self.hammerSections = [tuple(map(int, text.split('，')[:2])) for text in data.Global['HammerDropLevelSection']]
        self.metaTaken = 0

    def category(self, chapter, passed):
        if passed == -1:
            return 'InGame'
        target = self.data.chapters[chapter]['TargetMetaRewardsRatio']
        chance = target + (target - self.metaTaken / (passed + 1)) * 10
        if chance >= 1 or chance >= 0 and chance >= random.random():
            self.metaTaken += 1
            return 'Meta'
        return 'InGame'

    def draw(self, category, room, hero, index, gods, otherDoors, followUpIndex):
        """A reward as (prop type, god), or none. gods: those that other doors already announce."""
        god = hero.godOfDoor(gods, followUpIndex)
        if god and room['LevelType'] in ('Transition', 'Challenge'):
            gods.append(god)
            return 'BlasphemyFlagstone', god
        candidates = list(room['InGameRewards' if category == 'InGame' else 'MetaRewards'])

        def drop(kind):
            if kind in candidates:
                candidates.remove(kind)

        if category == 'InGame':
            if not god:
                drop('BlasphemyFlagstone')
            if not (
                self.hammerSections
                and self.hammerSections[0][0] <= index <= self.hammerSections[0][1]
                and hero.availableRemoulds()
            ):
                drop('RemouldHammer')
            if not any(
                wish['Category'] == 'God' and wish['GodType'] != 'Hermes' and level < len(wish['LevelList'])
                for wish, level, _ in hero.owned.values()
            ):
                drop('IntensifyGuava')
        if len(candidates) > 1:
            for kind, _ in filter(None, otherDoors):
                if kind != 'BlasphemyFlagstone':
                    drop(kind)
        if not candidates:
            return None
        weights = self.data.Global['MetaRewardRandomWeight' if category == 'Meta' else 'InGameRewardRandomWeight']
        kind = pick([(kind, weights[WEIGHT_PLACES[kind]] * 100) for kind in candidates])
        if kind == 'BlasphemyFlagstone':
            gods.append(god)
            return kind, god
        return (kind, None) if kind else None
