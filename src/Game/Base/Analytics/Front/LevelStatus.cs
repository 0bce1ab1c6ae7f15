namespace Oravine.Game.Base.Analytics.Front;

/// <summary>The step of an attempt that an event tells of. It is sent as its number.</summary>
public enum LevelStatus
{
    Fail = 0,
    Success = 1,
    Start = 2,
    Restart = 3,
    Continue = 4,
    Quit = 5,
    UndoBomb = 6,
    RewardedContinue = 7,
    RewardedUndoBomb = 8,
}
