using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.View;

namespace Oravine.Game.Events.MergeGames.Views.ItemInfo;

/// <param name="ShouldDisplay">The player knows the item.</param>
/// <param name="IsSelectedElement">The page is about it.</param>
/// <param name="RewardData">Its amount stands below the picture.</param>
public sealed record ElementDisplayData(bool ShouldDisplay, bool IsSelectedElement, Sprite? Sprite, GenericRewardData? RewardData = null);

/// <summary>An arrow leads on to the next item; the selected one is green.</summary>
public enum DisplayType { ArrowRegular = 0, ArrowGreen = 1, NoArrowRegular = 2, NoArrowGreen = 3 }

public sealed record CellStateOptions(DisplayType DisplayType, ScenarioBase? DisplayScenario);

/// <summary>One item on the page of an item.</summary>
public sealed class MergeChainItemInfoView(Picture? itemImage, LocalizedText? itemText) : Component
{
    public IReadOnlyList<CellStateOptions> CellStatesOptions { get; init; } = [];

    public ScenarioBase? ElementVisibleScenario { get; init; }

    public ScenarioBase? ElementNotVisibleScenario { get; init; }

    public void SetItemInfoView(ElementDisplayData displayData, DisplayType displayType)
    {
        itemImage?.Show(displayData.Sprite);
        if (itemText != null)
        {
            itemText.Active = displayData.RewardData != null;
            itemText.SetNonLocalizedText(MergeGameEngineViewUtils.GetText(displayData.RewardData, "x"));
        }

        CellStatesOptions.FirstOrDefault(option => option.DisplayType == displayType)?.DisplayScenario.ExecuteSafe();
        (displayData.ShouldDisplay ? ElementVisibleScenario : ElementNotVisibleScenario).ExecuteSafe();
    }
}
