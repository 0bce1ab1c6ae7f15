using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.League;

/// <summary>The league's blocks were renewed: whether that has worked.</summary>
public sealed class QiroMasterBlockUpdatedSignal : Signal<bool>;
