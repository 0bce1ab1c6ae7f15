using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.Expedition.World;

/// <summary>An object that others look for in the expedition's scene has come, or has taken the place of an earlier one.</summary>
public sealed class ExpeditionHolderUpdatedSignal<THolder> : Signal<THolder>;
