using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters.Buttons;

/// <summary>What a booster can do in the running level has changed: the buttons look again.</summary>
public sealed class UpdateBoosterButtonUISignal : Signal;

/// <summary>A booster that is free for a while has arrived at its button.</summary>
public sealed class PlayBoosterButtonTimerTutorialAnimationSignal : Signal<BoosterType>;
