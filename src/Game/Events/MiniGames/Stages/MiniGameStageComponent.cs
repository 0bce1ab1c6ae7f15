using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Events.MiniGames.Stages;

/// <summary>A row of the stage list. Its scenarios decide when the claim button can be pressed.</summary>
public sealed class MiniGameStageComponent : Component
{
    private MiniGameStageViewData _data = new();

    public required LocalizedText RewardText { get; init; }

    public required RewardsHolderView RewardsHolder { get; init; }

    /// <summary>From where claimed rewards rise.</summary>
    public required SceneObject RewardsCollectionAnchor { get; init; }

    /// <summary>It becomes, or is, the stage that is played.</summary>
    public ScenarioBase? CurrentStageScenario { get; init; }

    public ScenarioBase? NotCurrentStageScenario { get; init; }

    /// <summary>It is still to be done.</summary>
    public ScenarioBase? ActiveStageScenario { get; init; }

    public ScenarioBase? FinishStageScenario { get; init; }

    public ScenarioBase? FinishLastStageScenario { get; init; }

    /// <summary>It is done, and its rewards wait.</summary>
    public ScenarioBase? FinishedStageIdleScenario { get; init; }

    public ScenarioBase? ClaimStageScenario { get; init; }

    public ScenarioBase? ClaimStageIdleScenario { get; init; }

    public int StageIndex => _data.Index;

    public void Initialize(MiniGameStageViewData data)
    {
        _data = data;
        RewardsHolder.SetRewards(data.Rewards);
        SetStageInitialState();
        RewardText.SetLocalization(RewardText.LocalizedKey, "Stage {0}", data.Index + 1);
    }

    public void SetStageInitialState()
    {
        (_data.IsCurrentStage ? CurrentStageScenario : NotCurrentStageScenario).ExecuteSafe();
        (!_data.IsCompleted ? ActiveStageScenario : _data.IsClaimed ? FinishedStageIdleScenario : ClaimStageIdleScenario).ExecuteSafe();
    }

    /// <summary>The stage has just begun.</summary>
    public Task OnStageSelected() => CurrentStageScenario.ExecuteCommandsSafe();

    /// <summary>The stage has just been done.</summary>
    public async Task OnStageCompleted(bool isLastStage)
    {
        // Under its neighbours, for what it shows may be larger than itself.
        Owner.SiblingIndex = 0;
        await (isLastStage ? FinishLastStageScenario : FinishStageScenario).ExecuteCommandsSafe();
        if (!isLastStage)
            await NotCurrentStageScenario.ExecuteCommandsSafe();
    }

    /// <summary>What its button calls.</summary>
    public void OnClaimClicked()
    {
        SignalBus.Get<MiniGameStageClaimClickedSignal>().Invoke(_data.EventId, new(_data.Rewards, _data.Index, RewardsCollectionAnchor));
        ClaimStageScenario.ExecuteSafe();
    }
}
