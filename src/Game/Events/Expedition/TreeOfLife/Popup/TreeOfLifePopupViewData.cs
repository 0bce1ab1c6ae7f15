using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.TreeOfLife.Popup;

public sealed class TreeOfLifePopupViewData
{
    public string EventId { get; init; } = "";

    public string? ImpressionSource { get; init; }

    public IReadOnlyList<TreeOfLifeStageConfig>? Stages { get; init; }

    /// <summary>The watering cans.</summary>
    public string? UpgradeCurrencyName { get; init; }

    public required TreeOfLifeStagesLibrary StagesLibrary { get; init; }

    /// <summary>Cancelled when the pop-up has to close.</summary>
    public CancellationToken LifetimeToken { get; init; }

    /// <summary>To be called once, when the pop-up is gone.</summary>
    public required Action OnDestroyed { get; init; }

    public required BindableProperty<TimeSpan> EventTimeLeft { get; init; }

    public required TreeOfLifeProductionHandler Handler { get; init; }

    public required TreeOfLifeDataModel DataModel { get; init; }

    /// <summary>The growth to play; none shows the tree as it is.</summary>
    public TreeOfLifeGrantInfo? GrantInfo { get; init; }

    public bool ShowInfoAfterActivation { get; init; }

    public bool ShowTooltipAfterAccumulation { get; init; }

    public int TooltipAutoCloseSeconds { get; init; }

    public required IPopupSortingOrderAllocator SortingOrderAllocator { get; init; }

    public required Action OnCollect { get; init; }

    /// <summary>To be called when the information has opened by itself.</summary>
    public Action? OnInfoAutoOpened { get; init; }

    /// <summary>Opens the tooltip of a stage.</summary>
    public required Action<int> OnTooltipRequested { get; init; }

    public required Action OnActivateTree { get; init; }

    /// <summary>To be called when the seed has become a tree, and when the pop-up stops listening.</summary>
    public Action? OnLevel0OutCompleted { get; init; }

    public bool IsTimerVisible { get; init; }
}

/// <summary>What the present stage brings, and what the next one will.</summary>
/// <param name="AutoCloseSeconds">0 leaves it to the tooltip.</param>
public sealed record TreeOfLifeTooltipViewData(
    int CurrentProductionAmount, int NextProductionAmount, int ProductionTimeMinutes, int CurrentCap, int NextCap, int AutoCloseSeconds = 0);
