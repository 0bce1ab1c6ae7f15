using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Progress.Rewards;

namespace Oravine.Game.Events.Progress.Views;

/// <summary>How the prizes of the shipped tracks look. Each brings its own button to claim it.</summary>
internal static class TrackPrizes
{
    /// <summary>The container of a track's last prize.</summary>
    public const string Chest = "chest";

    private const float PrizeSize = 150;

    /// <summary>A cell's prize, on a tile or in what the mission names.</summary>
    /// <param name="place">Is hidden where the mission has none. The component belongs on the cell.</param>
    public static GenericProgressRewardComponent Make(Element place)
    {
        var (prize, collectables, containers) = (RewardHolders.Row(PrizeSize, 4), RewardHolders.Collectables(PrizeSize), new Slot("Container"));
        var tile = MakeTile(out var claim, prize.Element);
        var scenarios = Play(tile, claim);
        var holder = new GenericProgressRewardsHolderView(prize, scenarios);
        tile.Content = [holder, .. PartsOf(scenarios)];
        place.Content = [tile, containers, collectables.Element];
        return new()
        {
            RewardsComponentHolder = place, RewardsHolder = holder, ContainerHolder = containers, CollectablesView = collectables, CollectAnimationAnchor = place,
            SetAsUnclaimedOnComplete = false,
        };
    }

    public static GenericProgressRewardContainersPool MakePool() => new(new Dictionary<string, Func<GenericProgressRewardContainerComponent>> { [Chest] = MakeChest });

    private static GenericProgressRewardContainerComponent MakeChest()
    {
        var tile = MakeTile(out var claim, new Picture("icons/chest-violet", "Chest") { Size = new(PrizeSize), MinSize = new(PrizeSize) });
        tile.IsSpecial = true;
        var scenarios = Play(tile, claim);
        var container = new GenericProgressRewardContainerComponent(Chest, tile, scenarios);
        _ = new Button("Chest", container.ShowTooltip) { Size = tile.Size, Content = [tile, container, .. PartsOf(scenarios)] };
        return container;
    }

    private static RewardTile MakeTile(out SmallButton claim, Element prize)
    {
        var button = claim = new SmallButton(Text.Of("TRACK_CLAIM"), tone: Tone.Green) { Name = "Claim" };
        var tile = new RewardTile(claim: claim) { Prize = prize };
        claim.Clicked += () =>
        {
            var reward = button.GetAbove<GenericProgressRewardComponent>()!;
            reward.OnClickClaimButton();
            if (reward.IsClaimed)
                Set(tile, RewardState.Claimed);
        };
        return tile;
    }

    private static GenericProgressRewardsHolderScenario Play(RewardTile tile, SmallButton claim) => new()
    {
        IdleMissionScenario = new Scenario { _ => Set(tile, RewardState.Shown) },
        CompleteMissionScenario = new Scenario
        {
            _ =>
            {
                Set(tile, RewardState.Claimable);
                SoundManager.Instance?.PlaySoundFx(SoundFxType.NewQiroPassClaimButtonAppear);
                claim.PopIn();
            },
            { _ => tile.Jump(0.12f, 0.35f), true },
        },
        IdleCompleteMissionScenario = new Scenario { _ => Set(tile, RewardState.Claimable) },
        ClaimMissionScenario = new Scenario { _ => Set(tile, RewardState.Claimed), { _ => tile.Jump(0.08f, 0.3f), true } },
        IdleClaimedMissionScenario = new Scenario { _ => Set(tile, RewardState.Claimed) },
    };

    private static ScenarioBase[] PartsOf(GenericProgressRewardsHolderScenario scenarios) =>
    [
        scenarios.IdleMissionScenario!, scenarios.CompleteMissionScenario!, scenarios.IdleCompleteMissionScenario!, scenarios.ClaimMissionScenario!,
        scenarios.IdleClaimedMissionScenario!,
    ];

    private static void Set(RewardTile tile, RewardState state)
    {
        Tweens.Kill(tile);
        (tile.State, tile.Scale, tile.Alpha) = (state, Vector3.One, 1);
    }
}
