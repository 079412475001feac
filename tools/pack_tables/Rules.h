#pragma once

class Checker;

// What the game relies on. A rule that isn't kept would end in a run that is stuck, a card that shows a wrong number or
// something that is missing on the screen.
void CheckReferences(Checker& check);  // numbers name rows, addresses name assets, lists that belong together match
void CheckFights(Checker& check);      // abilities, monsters, waves
void CheckHeroes(Checker& check);      // roles, their levels, values that belong to no single thing
void CheckWishes(Checker& check);
void CheckRooms(Checker& check);  // rooms and chapters
void CheckDramas(Checker& check);
