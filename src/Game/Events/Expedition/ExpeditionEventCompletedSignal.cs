namespace Oravine.Game.Events.Expedition;

public sealed class ExpeditionEventCompletedSignal : Signal;
