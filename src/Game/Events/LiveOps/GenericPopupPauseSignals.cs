using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.LiveOps;

/// <summary>An announcement is about to show its pop-up.</summary>
public sealed class GenericPopupTriggeredSignal : Signal;

/// <summary>An announcement's pop-up has closed.</summary>
public sealed class GenericPopupClosedSignal : Signal;
