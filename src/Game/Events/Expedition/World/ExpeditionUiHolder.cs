using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Expedition.Tooltips;
using Oravine.Game.Events.Expedition.Utilities;
using Oravine.Game.Events.Expedition.World.Hud;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.Expedition.World;

/// <summary>The expedition's own controls, over the map. All of them may be missing; others work with them.</summary>
public class ExpeditionUiHolder : PopupViewBase, IPopupDataInitializable<string>
{
    private Label? _selectedInteractionText;

    /// <summary>The controls lie among the pop-ups, and not below them all.</summary>
    public bool AssignPopupLayer { get; init; }

    public override bool IsWindow => false;

    public ScenarioBase? ShowHudScenario { get; init; }

    public ScenarioBase? HideHudScenario { get; init; }

    public ScenarioBase? ShowHudBaseScenario { get; init; }

    public ScenarioBase? ShowHudBackButtonScenario { get; init; }

    public ScenarioBase? ShowHudProgressBarScenario { get; init; }

    public Button? BackButton { get; init; }

    public Button? InfoButton { get; init; }

    public Button? InfoTooltipCloseButton { get; init; }

    public Button? CurrencyStoreButton { get; init; }

    /// <summary>Comes and goes as the camera leaves the character and returns.</summary>
    public ScenarioButtonItem? NavigationButton { get; init; }

    public ScenarioButtonItem? CharacterPositionButton { get; init; }

    /// <summary>Leads the camera back to the character.</summary>
    public Button? CharacterPositionIndicatorButton { get; init; }

    public Button? MapButton { get; init; }

    public Button? ProgressMapButton { get; init; }

    public Button? FlagLocatorButton { get; init; }

    public ScenarioBase? FlagLocatorButtonFtueScenario { get; init; }

    public Label? CurrencyText { get; init; }

    public TextRoundingFormat CurrencyAmountFormatter { get; init; }

    /// <summary>For what interactions cost.</summary>
    public TextRoundingFormat CostAmountFormatter { get; init; }

    public RewardsHolderViewBase? CurrencyRewardEntity { get; init; }

    public Button? CurrencyPlusButton { get; init; }

    public Label? TimeLeftText { get; init; }

    public TimerView? TimerView { get; init; }

    public ExpeditionCurrencyVisualizer? CurrencyVisualizer { get; init; }

    public ExpeditionProgressBarComponent? StageProgressBar { get; init; }

    /// <summary>Points the player to the bar once.</summary>
    public SceneObject? ProgressBarFtue { get; init; }

    public SceneObject? MessageHolder { get; init; }

    public IReadOnlyDictionary<string, SceneObject> MessageHolderByInteractionType { get; init; } = new Dictionary<string, SceneObject>();

    /// <summary>From where rewards fly into the bags.</summary>
    public Element? BagRewardOrigin { get; init; }

    /// <summary>The templates of the tooltips over the map.</summary>
    public ExpeditionTooltipConfigDictionary TooltipConfigs { get; init; } = [];

    public ExpeditionInfoTooltip? InfoTooltip { get; init; }

    /// <summary>Keeps the arrow over the present interaction.</summary>
    public ExpeditionTooltipTarget? InteractionTooltipTarget { get; init; }

    /// <summary>Stands over the present interaction.</summary>
    public SceneObject? ArrowIndicator { get; init; }

    /// <summary>Points to the character when it can't be seen.</summary>
    public ExpeditionTooltipTarget? CharacterPositionIndicator { get; init; }

    /// <summary>Half of the shown height from which on the character's marker is always there.</summary>
    public float MinCameraSizeForCharacterIndication { get; init; } = 40;

    public IReadOnlyList<SceneObject> DynamicBadgeHolders { get; init; } = [];

    public IPlayButtonView? PlayButtonView { get; init; }

    /// <summary>Plays when the stage has come further.</summary>
    public ScenarioBase? FlagAccumulationScenario { get; init; }

    public ScenarioBase? TreasureRewardFlyUpScenario { get; init; }

    public RewardsHolderView? TreasureRewardHolder { get; init; }

    public ExpeditionKeyBadge? ExpeditionKeyBadge { get; init; }

    /// <summary>Shows developers which interaction is selected. It is made when it is first asked for.</summary>
    public Label? SelectedInteractionText
    {
        get
        {
            if (_selectedInteractionText == null && TimeLeftText.Exists() && TimeLeftText.Parent is { } parent)
            {
                const float below = 100;
                parent.Add(_selectedInteractionText = new(name: "ExpeditionCheatPanel")
                {
                    Style = TimeLeftText.Style, Size = TimeLeftText.Size, IgnoreLayout = true,
                    Position = TimeLeftText.Position with { Y = TimeLeftText.Position.Y - below, Z = 0 },
                });
            }

            return _selectedInteractionText;
        }
    }

    public void Initialize(string data)
    {
    }

    public void CloseExpedition() => SignalBus.Get<ExpeditionBackButtonsPressedSignal>().Invoke();

    public Task PlayFlagAccumulationAnimation() => FlagAccumulationScenario.ExecuteCommandsSafe();

    public override void SetCanvasOrder(int sortingOrder)
    {
        if (AssignPopupLayer)
            base.SetCanvasOrder(sortingOrder);
    }

    public void SetActiveState(bool isActive) => Owner.Active = isActive;

    /// <summary>Lets the rewards fly out of a treasure.</summary>
    public Task PlayTreasureRewardFlyUpScenario(GenericRewardsData rewards)
    {
        if (!TreasureRewardHolder.Exists() || !TreasureRewardFlyUpScenario.Exists())
            return Task.CompletedTask;
        TreasureRewardHolder.SetRewards(rewards);
        return TreasureRewardFlyUpScenario.ExecuteCommands();
    }
}
