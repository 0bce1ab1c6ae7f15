using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Milestones;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.Tooltips;

/// <summary>What an obstacle costs. One that takes several goes also shows how many are done.</summary>
public sealed class ExpeditionObstacleTooltipView : ExpeditionBaseTooltipView
{
    private readonly List<IGenericRewardData> _rewards = [];
    private IProgressBarData? _progress;
    private DynamicUiCostData? _cost;

    public RewardsHolderView? RewardsHolder { get; init; }

    public MilestoneBarView? MilestoneBar { get; init; }

    public SceneObject? ProgressBarContainer { get; init; }

    public ScenarioBase? InsufficientCurrencyScenario { get; init; }

    public ScenarioBase? SufficientCurrencyScenario { get; init; }

    protected override void SetComponentData(IDynamicUiComponentData? data)
    {
        switch (data)
        {
            case DynamicUiProgressBarData bar:
                _progress = bar.ProgressBarData;
                break;
            case DynamicUiRewardData reward:
                _rewards.Add(reward.Reward);
                break;
            case DynamicUiCostData cost:
                _cost = cost;
                break;
        }
    }

    protected override void Compose()
    {
        base.Compose();
        ShowCost();
        ShowProgress();
    }

    private void ShowCost()
    {
        if (_cost == null || RewardsHolder == null)
            return;
        RewardsHolder.SetRewards(CurrencyRewards.Of(_cost.CurrencyName, _cost.Amount));
        TextLabel?.SetNonLocalizedText(Localisation.Number(_cost.Amount));
        (_cost.IsEnoughCurrency ? SufficientCurrencyScenario : InsufficientCurrencyScenario).ExecuteSafe();
    }

    private void ShowProgress()
    {
        if (ProgressBarContainer == null)
            return;
        ProgressBarContainer.Active = _progress != null;
        if (_progress == null || MilestoneBar == null)
            return;

        var (done, all) = ((int)_progress.MissionPoints, (int)_progress.TargetPoints);
        var milestones = Enumerable.Range(0, all).Select(index => new MilestoneData(index, all, null)).ToList();
        MilestoneBar.Initialize(new(new("", null, null), done, 0, all, AutoClaim: false), milestones, evenSpacing: true);
        foreach (var milestone in MilestoneBar.Milestones.Take(done))
            milestone.ExecuteReachedTargetScenario();
    }
}

/// <summary>What an obstacle asks for that is found elsewhere on the map, and how much of it the player has.</summary>
public sealed class ExpeditionActivityObstacleTooltipView : ExpeditionBaseTooltipView
{
    private readonly List<DynamicUiCostData> _costs = [];

    public IReadOnlyList<ExpeditionActivityObstacleButtonView> CurrencyButtons { get; init; } = [];

    public ScenarioBase? InsufficientCurrencyScenario { get; init; }

    public ScenarioBase? SufficientCurrencyScenario { get; init; }

    protected override void SetComponentData(IDynamicUiComponentData? data)
    {
        if (data is DynamicUiCostData cost)
            _costs.Add(cost);
    }

    protected override void Compose()
    {
        (_costs.TrueForAll(cost => cost.IsEnoughCurrency) ? SufficientCurrencyScenario : InsufficientCurrencyScenario).ExecuteSafe();
        foreach (var button in CurrencyButtons)
            button.Owner.Active = false;
        if (_costs.Count > CurrencyButtons.Count)
            Log.Error($"The interaction {Data.InteractionId} has more costs than its tooltip can show", "Expedition");
        foreach (var (button, cost) in CurrencyButtons.Zip(_costs))
        {
            button.Owner.Active = true;
            button.Initialize(cost.CurrencyName, cost.Amount, cost.TotalAmount, cost.OnClick);
        }
    }
}

/// <summary>One currency of such an obstacle. While there is too little of it, a tap leads to more.</summary>
public sealed class ExpeditionActivityObstacleButtonView(Button button, RewardsHolderView currencyView, Label amountText) : Component
{
    private Action? _onClick;

    public ScenarioBase? CompletedScenario { get; init; }

    public ScenarioBase? IdleScenario { get; init; }

    public void Initialize(string currency, long amount, long total, Action? onClick)
    {
        QiroApplication.RootContainer.InjectTree(Owner);
        currencyView.SetRewards(CurrencyRewards.Of(currency, amount));
        amountText.Text = $"{amount}/{total}";
        (amount < total ? IdleScenario : CompletedScenario).ExecuteSafe();
        _onClick = onClick;
    }

    public void OnButtonClick() => _onClick?.Invoke();

    protected override void OnCreate() => button.Clicked += OnButtonClick;
}

/// <summary>How far the stage has come, and what its end pays.</summary>
public sealed class ExpeditionStageTooltipView : ExpeditionBaseTooltipView
{
    private readonly List<IGenericRewardData> _rewards = [];
    private IProgressBarData? _progress;

    public RewardsHolderView? RewardsHolder { get; init; }

    protected override void SetComponentData(IDynamicUiComponentData? data)
    {
        if (data is DynamicUiProgressBarData bar)
            _progress = bar.ProgressBarData;
        else if (data is DynamicUiRewardData reward)
            _rewards.Add(reward.Reward);
    }

    protected override void Compose()
    {
        base.Compose();
        RewardsHolder?.SetRewards(new(_rewards));
        if (_progress != null)
            TextLabel?.SetNonLocalizedText($"{_progress.MissionPoints}/{_progress.TargetPoints}");
    }
}

/// <summary>Shows a currency by the picture of its reward.</summary>
internal static class CurrencyRewards
{
    public static GenericRewardsData Of(string currency, long amount) =>
        new([new GenericRewardData { Type = RewardTypes.Dynamic, Name = currency, Amount = (int)amount }]);
}
