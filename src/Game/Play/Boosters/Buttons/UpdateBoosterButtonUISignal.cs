using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters.Buttons;

/// <summary>What a booster can do in the running level has changed: the buttons look again.</summary>
public sealed class UpdateBoosterButtonUISignal : Signal;
