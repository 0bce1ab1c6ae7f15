using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Economy.Rewards.Claiming;

/// <summary>Opens a chest or a pack with the scenario for its number of rewards. <see cref="ChestOpenings"/> has the built-in ones.</summary>
/// <param name="openChestScenarios">The first is for <see cref="MinRewardsInChest"/> rewards; the last serves all greater numbers too.</param>
public sealed class ChestClaimRewardsPopup(RewardTray rewardsHolderView, IReadOnlyList<ScenarioBase> openChestScenarios)
    : PopupViewBase, IPopupDataInitializable<GenericRewardsData>
{
    private ILogger _logger = null!;
    private IUIContainerService _uiContainerService = null!;
    private IRewardsHelpers _rewardsHelpers = null!;
    private GenericRewardsData _rewards = new([]);
    private bool _isClaiming;

    /// <summary>Shows the gifts' arrival before the pop-up closes, so that they need not fly.</summary>
    public ScenarioBase? ClaimRewardsScenario { get; init; }

    public int MinRewardsInChest { get; init; } = 1;

    public bool AssignRewardLayer { get; init; } = true;

    public bool IsSpecialClaim => ClaimRewardsScenario != null;

    [Inject]
    public void Construct(ILogger logger, IUIContainerService uiContainerService, IRewardsHelpers rewardsHelpers) =>
        (_logger, _uiContainerService, _rewardsHelpers) = (logger, uiContainerService, rewardsHelpers);

    public void Initialize(GenericRewardsData data)
    {
        if (data.Rewards.Count == 0 || openChestScenarios.Count == 0)
        {
            _logger.Error("The rewards of chest can not be null or empty", "generic-rewards");
            ShowFailedPopup();
            return;
        }

        _rewards = data;
        rewardsHolderView.SetRewards(data);
        PlayOpenChestScenario();
    }

    public void PlayOpenChestScenario()
    {
        var index = RewardsUtil.GetCollectablesAggregatedRewards(_rewards.Rewards).Count - MinRewardsInChest;
        if (index >= 0)
            openChestScenarios[Math.Min(index, openChestScenarios.Count - 1)].Execute();
    }

    public void ShowFailedPopup()
    {
        // The error is a screen, and screens lie below this pop-up.
        foreach (var part in Owner.Children)
            part.Active = false;
        _rewardsHelpers.OpenFailedPopup(Close, []);
    }

    public override void SetCanvasOrder(int sortingOrder)
    {
        base.SetCanvasOrder(sortingOrder);
        if (AssignRewardLayer)
            Owner.GetOrAdd<Canvas>().Layer = SortingLayers.Rewards;
    }

    public void ClaimAndClose()
    {
        if (!_isClaiming)
            Claim().Forget(ErrorTags.Rewards);
    }

    public void ActivateInput() => _uiContainerService.DontBlockInput();

    protected override Task PopIn()
    {
        var root = (Element)Owner;
        root.Alpha = 0;
        return root.FadeTo(1, 0.2f).Unscaled().Finished();
    }

    protected override Task PopOut() => ((Element)Owner).FadeTo(0, 0.15f).Unscaled().Finished();

    private async Task Claim()
    {
        _isClaiming = true;
        await ClaimRewardsScenario.ExecuteCommandsSafe();
        Close();
    }
}
