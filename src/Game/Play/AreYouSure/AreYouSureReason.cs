namespace Oravine.Game.Play.AreYouSure;

/// <summary>Why the player is about to lose the attempt.</summary>
public enum AreYouSureReason
{
    OutOfSpace = 0,
    OutOfTime = 1,
    Bomb = 2,
    Quit = 3,
    Ice = 4,
    Weight = 5,
    Cone = 6,
    LockedJelly = 7,
    CupcakeTray = 8,
    Crate = 9,
    NestingJelly = 10,
}

/// <summary>What one step of the pop-up shows.</summary>
public enum AreYouSureContentType
{
    HoleBomb = 0,
    OutOfTime = 1,
    HoleBombLoseLife = 2,
    HoleBombReviveReward = 3,
    OutOfTimeLoseLife = 4,
    HoleBombAchievement = 5,
    OutOfTimeAchievement = 6,
    DailyPuzzleLoseLife = 7,
    QuitAchievement = 8,
    QuitLoseLife = 9,
    QuitGeneral = 10,
    QuitDailyPuzzle = 11,
    OutOfSpace = 12,
    OutOfSpaceLoseLife = 13,
    OutOfSpaceAchievement = 14,
    HoleBombFree = 15,
    Ice = 16,
    IceLoseLife = 17,
    IceAchievement = 18,
    Cone = 19,
    ConeLoseLife = 20,
    ConeAchievement = 21,
    LockedJelly = 22,
    LockedJellyLoseLife = 23,
    LockedJellyAchievement = 24,
    CupcakeTray = 25,
    Weight = 26,
    Crate = 27,
    NestingJelly = 28,
}

/// <summary>A click on the pop-up, as analytics call it.</summary>
public enum AreYouSureClickType
{
    X = 0,
    PlayOn = 1,
    MoreTime = 2,
    BombUndo = 3,
    Quit = 4,
    Unspecified = 5,
}
