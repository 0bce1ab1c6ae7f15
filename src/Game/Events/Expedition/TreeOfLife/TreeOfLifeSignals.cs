using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.Expedition.TreeOfLife;

// The tree

/// <summary>Watering cans have reached the tree; it comes before whatever follows from them.</summary>
public sealed class TreeWateringCansAddedSignal : Signal;

/// <summary>The seed has become a tree.</summary>
public sealed class TreeActivatedSignal : Signal;

/// <summary>Watering cans have led the tree to another stage.</summary>
public sealed class TreeUpgradedSignal : Signal<TreeUpgradedSignal.Payload>
{
    /// <param name="IsOverflow">Over several stages at once.</param>
    /// <param name="WcUsed">The watering cans that did it.</param>
    public sealed record Payload(int FromStage, int ToStage, bool IsOverflow, int WcUsed);
}

/// <summary>The tree is in another stage, for whatever reason: the event's id and the stage.</summary>
public sealed class TreeOfLifeStageUpgradedSignal : Signal<string, int>;

/// <summary>The tree can hold no more.</summary>
public sealed class TreeProductionCapReachedSignal : Signal;

// Its icon and its pop-up

public sealed class TreeBadgeShownSignal : Signal;

public sealed class TreeBadgeClickedSignal : Signal;

public sealed class TreeOfLifePopupOpenedSignal : Signal<TreeOfLifePopupOpenedSignal.Payload>
{
    /// <param name="ImpressionSource">"badge" or "wc_grant".</param>
    public sealed record Payload(string? EventId, string? ImpressionSource);
}

/// <summary>The value is the event's id.</summary>
public sealed class TreeOfLifePopupClosedSignal : Signal<string?>;

/// <summary>The player has emptied the tree.</summary>
public sealed class TreeCollectClickedSignal : Signal<TreeCollectClickedSignal.Payload>
{
    /// <param name="IsCapReached">The tree was full.</param>
    public sealed record Payload(int Amount, bool IsCapReached, int TreeStage);
}

public sealed class TreeInfoClickedSignal : Signal;

public sealed class TreeInfoScreenOpenedSignal : Signal<TreeInfoScreenOpenedSignal.Payload>
{
    /// <param name="ImpressionSource">"user_tap" or "ftue".</param>
    public sealed record Payload(string? ImpressionSource);
}

public sealed class TreeTooltipOpenedSignal : Signal<TreeTooltipOpenedSignal.Payload>
{
    /// <param name="ImpressionSource">"user_clicked" or "auto_after_upgrade".</param>
    public sealed record Payload(string? ImpressionSource, int NextProductionAmount, int NextProductionCap);
}

/// <summary>Whoever raises it closes the tree's tooltip.</summary>
public sealed class TreeOfLifeTooltipCloseRequestedSignal : Signal;

public sealed class TreeFtueStepCompletedSignal : Signal<TreeFtueStepCompletedSignal.Payload>
{
    public sealed record Payload(int Step, string? Name);
}

/// <summary>The player was told that this needs a connection.</summary>
public sealed class TreeOfflineMessageImpressionSignal : Signal<TreeOfflineMessageImpressionSignal.Payload>
{
    /// <param name="Source">"tree_badge" or "collect_cta".</param>
    public sealed record Payload(string? Source);
}
