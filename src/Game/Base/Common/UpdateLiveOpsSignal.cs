namespace Oravine.Game.Base.Common;

/// <summary>The live events are to be fetched anew.</summary>
public sealed class UpdateLiveOpsSignal : Signal;
