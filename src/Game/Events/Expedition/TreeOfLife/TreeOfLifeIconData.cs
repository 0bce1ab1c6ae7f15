using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.Expedition.TreeOfLife;

public sealed class TreeOfLifeIconData : IIconData, IGenericBadgeIndicatorData
{
    public string Id { get; set; } = "";

    public int Priority { get; set; }

    /// <summary>The tree is full.</summary>
    public BindableProperty<bool> BadgeIndicatorEnabled { get; } = new();
}

/// <summary>The way to the tree, over the map.</summary>
public sealed class TreeOfLifeIconView : IconView
{
    public override void OnClickOffline()
    {
        base.OnClickOffline();
        SignalBus.Get<TreeOfflineMessageImpressionSignal>().Invoke(new("tree_badge"));
    }
}
