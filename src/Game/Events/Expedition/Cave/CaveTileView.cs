using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Expedition.World.Motion;
using Oravine.Game.Events.MiniGames.Cave;

namespace Oravine.Game.Events.Expedition.Cave;

/// <summary>A tile of the cave, and what was under it.</summary>
public sealed class CaveTileView(Button button, RewardsHolderView rewardView) : Component
{
    private string _eventId = "";

    /// <summary>It is covered.</summary>
    public ScenarioBase? ResetScenario { get; init; }

    /// <summary>The stage has ended, and nobody has opened it.</summary>
    public ScenarioBase? HideTileScenario { get; init; }

    public ScenarioBase? RevealEmptyScenario { get; init; }

    /// <summary>What it hid goes to the counter. The player gets to see it again when the page closes.</summary>
    public ScenarioBase? RevealRewardScenario { get; init; }

    public ScenarioBase? RevealGrandPrizeScenario { get; init; }

    /// <summary>Along these the scenarios move the reward.</summary>
    public AnimatorPath? InventoryAnimatorPath { get; init; }

    public AnimatorPath? GrandPrizeAnimatorPath { get; init; }

    public int X { get; private set; }

    public int Y { get; private set; }

    /// <summary>The pool from which it came.</summary>
    public int PrefabVariantIndex { get; private set; }

    public bool Revealed { get; private set; }

    public void Initialize(string eventId, int stageIndex, bool isRevealed, int x, int y, SceneObject? inventoryTarget, SceneObject? grandPrizeTarget, string? prizeType)
    {
        (_eventId, X, Y, Revealed) = (eventId, x, y, isRevealed);
        SetInteractable(!isRevealed);
        if (isRevealed)
            return;
        if (inventoryTarget != null)
            InventoryAnimatorPath?.SetTargetTransform(inventoryTarget);
        if (grandPrizeTarget != null)
            GrandPrizeAnimatorPath?.SetTargetTransform(grandPrizeTarget);
        ResetScenario.ExecuteSafe();
    }

    public Task Reveal(string? prizeType, CancellationToken cancellationToken)
    {
        SetInteractable(false);
        var scenario = prizeType switch
        {
            CaveConst.GrandPrize => RevealGrandPrizeScenario,
            CaveConst.Rewards => RevealRewardScenario,
            _ => RevealEmptyScenario,
        };
        Revealed = true;
        return scenario.ExecuteScenarioWithToken(cancellationToken);
    }

    public void ShowReward(GenericRewardsData? rewardData)
    {
        rewardView.Element.Active = true;
        rewardView.SetRewards(rewardData);
    }

    /// <summary>Whether it takes taps.</summary>
    public void SetInteractable(bool value) => button.CatchesTaps = value;

    public void SetVariant(int variantIndex) => PrefabVariantIndex = variantIndex;

    public void OnStageEnd()
    {
        if (!Revealed)
            HideTileScenario.ExecuteSafe();
    }

    /// <summary>Makes it ready for another board.</summary>
    public void ResetView()
    {
        Revealed = false;
        rewardView.ClearAndDestroyRewards();
        rewardView.HideView();
    }

    protected override void OnCreate() => button.Clicked += OnClicked;

    private void OnClicked()
    {
        if (!Revealed)
            SignalBus.Get<CaveTileClickedSignal>().Invoke(_eventId, new(X, Y));
    }
}
