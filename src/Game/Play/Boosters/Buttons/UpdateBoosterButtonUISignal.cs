using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters.Buttons;

/// <summary>What a booster can do in the running level has changed: the buttons look again.</summary>
public sealed class UpdateBoosterButtonUISignal : Signal;

/// <summary>A booster that is free for a while has arrived at its button.</summary>
public sealed class PlayBoosterButtonTimerTutorialAnimationSignal : Signal<BoosterType>;

public enum BoosterTimerStateKind
{
    None = 0,
    Continue = 1,
    Pause = 2,
}

/// <summary>A booster's time rests while the player is shown it, or goes on.</summary>
public sealed class BoosterButtonTimerPauseSignal : Signal<BoosterType, BoosterTimerStateKind>;
