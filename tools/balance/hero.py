"""The hero's wishes: the god behind a door, a god's offers, and the hero's choice."""
import random

from data import pick

MAIN_SLOTS = {
    'NormalAttack': 'NormalAttackRandomWeight',
    'SpecialAttack': 'SpecialAttackRandomWeight',
    'Dash': 'DashRandomWeight',
}
QUALITIES = [
    'WhiteQualityRandomWeight',
    'BlueQualityRandomWeight',
    'PurpleQualityRandomWeight',
    'OrangeQualityRandomWeight',
]

# The additional damage of a wish, as a share of the damage without wishes: by quality, and for each further level.
WORTH = {
    'Main': (0.2, 0.27, 0.34, 0.45),
    'Minor': (0.1, 0.13, 0.17, 0.22),
    'Befall': (0.14, 0.18, 0.23, 0.3),
    'Legend': (0.3,),
    'Double': (0.18,),
}
LEVEL_WORTH = 0.06


def worth(wish, quality):
    kind = 'Befall' if wish['WishSlot'] == 'Befall' else wish['WishType']
    return WORTH[kind][min(quality, len(WORTH[kind])) - 1]


class Hero:
    def __init__(self, data, role):
        self.data, self.role = data, role
        self.owned = {}  # id -> (row, level, quality), in order of acquisition
        self.mainSlots = set()  # as they were when the last door got its reward

    def strength(self):
        return sum(worth(wish, quality) + LEVEL_WORTH * (level - 1) for wish, level, quality in self.owned.values())

    def available(self, wish):
        return wish['ID'] not in self.owned and all(
            sum(number in self.owned for number in group) >= count for group, count in self.data.needed[wish['ID']]
        )

    def ofType(self, god, kind):
        return [wish for wish in self.data.godWishes.get(god, []) if wish['WishType'] == kind and self.available(wish)]

    def inSlot(self, slot):
        return next((entry for entry in self.owned.values() if slot != 'None' and entry[0]['WishSlot'] == slot), None)

    def availableRemoulds(self):
        return [
            wish
            for wish in self.data.remoulds.get(self.role, [])
            if wish['ID'] not in self.owned and not any(number in self.owned for number in wish['Exclusions'])
        ]

    def take(self, wish, quality=1):
        slot = self.inSlot(wish['WishSlot'])
        if slot:
            del self.owned[slot[0]['ID']]
        self.owned[wish['ID']] = (wish, 1, quality)

    def stillAvailable(self, god):
        pool = self.data.godWishes
        common = sum(wish['WishType'] in ('Main', 'Minor') for wish in pool.get(god, []))
        full = len(self.owned) >= 4 and sum(wish['GodType'] == god for wish, _, _ in self.owned.values()) == common
        return god in pool and (
            len(pool) == 1 or not full or bool(self.ofType(god, 'Double') or self.ofType(god, 'Legend'))
        )

    def godOfDoor(self, promised, followUpIndex):
        gods = [wish for wish, _, _ in self.owned.values() if wish['Category'] == 'God']
        self.mainSlots = {wish['WishSlot'] for wish in gods if wish['WishType'] == 'Main'}
        hermes = sum(wish['GodType'] == 'Hermes' for wish in gods)
        owned = list(dict.fromkeys(wish['GodType'] for wish in gods if wish['GodType'] != 'Hermes'))
        chances = self.data.Global['HermesChance']
        if followUpIndex != 1 and hermes < len(chances) and chances[hermes] * 100 >= random.uniform(1, 100):
            return 'Hermes'
        chances = self.data.Global['OwnedGodWishChance']
        repeat = 100 * len(owned) * chances[len(owned) - 1] if 0 < len(owned) <= len(chances) else 0
        repeats = repeat >= random.uniform(1, 100)
        old = [god for god in owned if god not in promised and self.stillAvailable(god)]
        new = [god for god in self.data.godWishes if god not in owned and god not in promised and god != 'Hermes']
        if set(owned) >= set(self.data.godWishes):
            gods = old
        elif len(owned) == 1 and not self.stillAvailable(owned[0]):
            gods = new
        else:
            gods = (old or new) if repeats else (new or old)
        return random.choice(gods) if gods else None

    def offers(self, god, room):
        """Up to three (wish, quality)."""
        weights = self.data.offers[self.data.flagstones[god]['AlgorithmID'] or room['GodWishAlgorithmID']]
        pools = {kind: self.ofType(god, kind) for kind in ('Main', 'Minor', 'Double', 'Legend')}
        left = {
            'Common': len(pools['Main']) + len(pools['Minor']),
            'Double': len(pools['Double']),
            'Legend': len(pools['Legend']),
        }
        candidates = ['Common'] + [kind for kind in ('Double', 'Legend') if left[kind]]
        drawn = []
        for _ in range(3):
            kind = pick([(kind, weights[f'{kind}WishRandonWeight']) for kind in candidates]) if candidates else None
            if kind:
                drawn.append(kind)
                left[kind] -= 1
                if left[kind] <= 0:
                    candidates.remove(kind)
        offer = Offer(self, weights, pools['Main'], pools['Minor'], drawn.count('Common'))
        result = []
        for kind in drawn:
            if kind == 'Common':
                result.append(offer.common())
            else:
                wish = random.choice(pools[kind])
                pools[kind].remove(wish)
                result.append((wish, 1))
        return [entry for entry in result if entry]


class Offer:
    """The common wishes of one set of offers."""

    def __init__(self, hero, weights, mains, minors, total):
        self.hero, self.weights, self.mains, self.minors, self.total = hero, weights, mains, minors, total
        self.made, self.free = 0, set(MAIN_SLOTS)

    def raised(self, slot, quality):
        owned = self.hero.inSlot(slot)
        return min(owned[2] + 1, 4) if owned else quality

    def common(self):
        filled, place = self.hero.mainSlots, self.made
        self.made += 1
        coin = lambda state: pick(
            [
                ('Main', self.weights[f'{state}MainWishRandomWeight']),
                ('Minor', self.weights[f'{state}MinorWishRandomWeight']),
            ]
        )
        if not self.mains:
            kind = 'Minor'
        elif self.total == 3:
            kind = (
                'Main'
                if not filled
                else coin('Full')
                if len(filled) == 3
                else ('Main', 'Minor', coin('NotFull'))[place]
            )
        else:
            kind = 'Main' if self.total == 2 and place == 1 else 'Minor'
        quality = pick([(i, self.weights[name]) for i, name in enumerate(QUALITIES, 1)])
        if kind == 'Minor':
            return self.minor(quality) or self.main(bool(self.free - filled), quality)
        if len(filled) in (0, 3):
            slot = self.slot(self.free)
            wishes = [wish for wish in self.mains if wish['WishSlot'] == slot]
            return (
                self.takeMain(wishes, self.raised(slot, quality) if len(filled) == 3 else quality)
                if wishes
                else self.minor(quality)
            )
        seeksNew = bool(self.free - filled) and pick(
            [(True, self.weights['EmptySlotRandomWeight']), (False, self.weights['NotEmptySlotRandomWeight'])]
        )
        return self.main(seeksNew, quality) or self.minor(quality)

    def slot(self, slots):
        return pick([(slot, self.weights[MAIN_SLOTS[slot]]) for slot in MAIN_SLOTS if slot in slots]) if slots else None

    def main(self, seeksNew, quality):
        filled = self.hero.mainSlots
        wishes = [
            wish
            for wish in self.mains
            if wish['WishSlot'] in self.free and (wish['WishSlot'] not in filled) == seeksNew
        ]
        slot = self.slot({wish['WishSlot'] for wish in wishes})
        return (
            self.takeMain(
                [wish for wish in wishes if wish['WishSlot'] == slot],
                quality if seeksNew else self.raised(slot, quality),
            )
            if slot
            else None
        )

    def takeMain(self, wishes, quality):
        wish = random.choice(wishes)
        self.mains.remove(wish)
        self.free.discard(wish['WishSlot'])
        return wish, quality

    def minor(self, quality):
        wishes = []
        if self.hero.inSlot('Befall') and pick(
            [(True, self.weights['BefallRandomWeight']), (False, self.weights['OtherMinorRandomWeight'])]
        ):
            wishes = [wish for wish in self.minors if wish['WishSlot'] == 'Befall']
        if not wishes:
            layers = {wish['Layer'] for wish in self.minors if wish['WishSlot'] != 'Befall'}
            names = {1: 'FirstLayerMinorRandomWeight', 2: 'SecondLayerMinorRandomWeight'}
            layer = (
                pick([(layer, self.weights.get(names.get(layer), 0)) for layer in sorted(layers)]) if layers else None
            )
            wishes = [wish for wish in self.minors if wish['Layer'] == layer]
        if not wishes:
            return None
        wish = random.choice(wishes)
        self.minors.remove(wish)
        return wish, self.raised('Befall', quality) if wish['WishSlot'] == 'Befall' else quality
