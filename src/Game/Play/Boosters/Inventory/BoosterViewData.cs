using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters.Inventory;

/// <summary>What views show of a booster.</summary>
public sealed class BoosterViewData
{
    public BindableProperty<BoosterStateKind> State { get; } = new();

    /// <summary>Zero or less while no timer runs.</summary>
    public BindableProperty<TimeSpan> TimeLeft { get; } = new();

    public BindableProperty<int> Amount { get; } = new();
}
