using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Events.StreakQuest.Bar;

/// <summary>The present form of the bar. Rewards leave it at once, and a quest that the player can't join yet is shown locked.</summary>
public sealed class GoldenTileProgressVisualiser : GoldenTileProgressVisualiserBase
{
    private static readonly Vector2 TilePlace = new(-238, 12);

    private readonly CollectablesView _collectablesView = RewardHolders.Collectables(130);
    private readonly Plate _locked = new(Moulds.Pill, "Locked") { Size = new(450, 76), Offset = new(24, 12), Active = false };
    private readonly LocalizedText _lockedText = new(Text.Of("streak_quest_locked", "Unlocks at level {0}", 0), "Unlock level") { Size = new(300, 56), Style = Lettering.Heavy(38) };
    private readonly Scenario _collectScenario;
    private readonly Scenario _lockedScenario;
    private readonly Scenario _unlockedScenario;

    public GoldenTileProgressVisualiser() : this(new GoldenTileProgressBar(), new("Flying tile", TilePlace) { Active = false }, new GoldenTileProgressRewardVisualiserBridge())
    {
    }

    private GoldenTileProgressVisualiser(GoldenTileProgressBar progressBar, GoldenTileCollectableVisualiser flyingTile, GoldTileProgressRewardVisualiser reward)
        : base(progressBar, new GoldenTileClaimableCollectable(flyingTile, new(0, -760)), new(reward), reward)
    {
        var tile = new GoldenTileCollectableVisualiser("Tile on bar") { Offset = TilePlace };
        _locked.Content = [new Picture("icons/lock") { Size = new(54) }.At(Side.Left, 64, 2), _lockedText.At(Side.Right, -26, 0)];
        _collectablesView.Element.Offset = OldRewardsParentHolder.Offset;
        _collectScenario = new() { _ => OldRewardsParentHolder.PopOut(0.1f) };
        _lockedScenario = new() { _ => SetLocked(true), _ => _locked.PopIn() };
        _unlockedScenario = new() { _ => SetLocked(false) };
        Content =
        [
            _locked, tile, StreakQuestCollectableAnchor, _collectablesView.Element, flyingTile, _collectScenario, _lockedScenario, _unlockedScenario,
        ];

        void SetLocked(bool isLocked)
        {
            (_locked.Active, progressBar.Active) = (isLocked, !isLocked);
            if (isLocked)
                (OldRewardsParentHolder.Active, GenericRewardsHandler.Element.Active) = (false, false);
        }
    }

    /// <summary>Where the multiplier stands.</summary>
    public Slot StreakQuestCollectableAnchor { get; } = new("Streak anchor") { Offset = new(-280, 58) };

    public override Task InitializeForFirstActivate(State state)
    {
        ShowUnlocked().Forget();
        return base.InitializeForFirstActivate(state);
    }

    public async Task ShowLocked()
    {
        Active = true;
        _lockedText.SetLocalization("streak_quest_locked", "Unlocks at level {0}", Quest.GetFirstLevelToShow() + 1);
        await _lockedScenario.ExecuteCommands();
        if (IsDestroyed)
            return;
        StartWatch();
        SignalBus.Get<GoldenTileLockedStateShownSignal>().Invoke();
    }

    public Task ShowUnlocked()
    {
        Active = true;
        return _unlockedScenario.ExecuteCommands();
    }

    public override void PlaceNewReward(RewardData rewardData, Action newRewardPlaced) => Replace(newRewardPlaced).Forget();

    protected override async Task ClaimFullStep()
    {
        var gifts = Quest.GetCurrentGoldenTileQuestStepGiftData().giftDataList;
        var rewards = ClaimByGenericRewards ? CurState.genericRewardsData! : new([.. RewardsUtil.CreateGenericRewardsListFromGiftsList(gifts)]);
        SoundManager.Instance?.PlaySoundFx(SoundFxType.GiftSound);
        _collectablesView.PlayCollectAnimation(_collectablesView.Element.WorldPosition, rewards).Forget();
        if (ClaimByGenericRewards)
            await GenericRewardsHandler.ClaimTileReward(rewards, claimSilently: true);
        else
            QueueRewards(gifts);
        SignalBus.Get<RefreshPlayButtonUISignal>().Invoke();
        OnRewardShrink();
    }

    private async Task Replace(Action newRewardPlaced)
    {
        await _collectScenario.ExecuteCommandsSafe();
        if (!IsDestroyed)
            PlaceNewGenericReward(newRewardPlaced);
    }
}
