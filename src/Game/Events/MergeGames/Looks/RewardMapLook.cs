using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Merge.View.Looks;
using Oravine.Game.Events.MergeGames.Views.RewardMap;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.MergeGames.Looks;

/// <summary>The reward map: the grand prize above the list of the others, with a bar that leads up to it.</summary>
internal static class RewardMapLook
{
    private const float RowHeight = 156;

    public static MergeChainRewardMapView Create()
    {
        MergeChainRewardMapView? view = null;
        var panel = new Panel(Text.Of("MERGE_REWARDS_TITLE"), () => view!.OnRewardMapCloseClicked()) { Size = new(965, 1980) };
        panel.CloseButton!.Name = "Close rewards";
        var clock = Pill.Timer();
        (clock.Anchor, clock.Offset) = (Side.Top, new(0, -92));
        var bar = new ProgressBar { Size = new(760, 40), Anchor = Side.Top, Offset = new(0, -478), Tone = Tone.Yellow };
        var grandPrize = GrandPrize();
        var list = new RewardMapOrdersAdapter(grandPrize, Card, RowHeight);
        var well = new Plate(Moulds.Well, "Well") { Inset = new(40, 40, 530, 46), Content = [list.Element] };
        panel.Content = [clock, grandPrize.Owner, bar, well];
        var timer = TimerViewWithEnd.On(clock);
        var map = new Slot("Reward map page") { Inset = default, Active = false, Content = [new Dim(), panel] };

        var close = map.Plays(_ => panel.PopOut());
        close.Add(_ => map.Active = false);
        var open = map.Plays(_ => map.Active = true);
        open.Add(_ => panel.PopIn());
        Scenario Fill(Func<float> part) => map.Plays(_ => bar.Value = part());
        return view = map.With(new MergeChainRewardMapView(list, timer)
        {
            ShowScenario = open, CloseScenarios = close, PopupOpenScenarios = [.. Enumerable.Range(1, 5).Select(Fit), Fit(9)],
            ProgressBarScenariosEmpty = Fill(static () => 0), ProgressBarScenariosHalf = Fill(() => view!.PartOfWay), ProgressBarScenariosFull = Fill(static () => 1),
        });

        // The grand prize has no row of its own. All others are in sight at once: what waits may stand anywhere.
        Scenario Fit(int rewards) => map.Plays(_ => panel.Size = panel.Size with { Y = 600 + Math.Max(1, rewards - 1) * (RowHeight + 18) });
    }

    private static RewardMapPrizeView GrandPrize()
    {
        var item = new Picture(name: "Item") { Size = new(180), Anchor = Side.Left, Offset = new(150, 6), KeepShape = true, IsCropped = true };
        var rewards = RewardHolders.Row(size: 170, spacing: 10);
        rewards.Element.Offset = new(110, 6);
        var tick = Marks.Tick(90);
        tick.Active = false;
        var rays = new Plate(Moulds.VioletRays, "Rays") { Inset = new(16, 16, 16, 32), Content = [item, rewards.Element, tick] };
        var card = new Plate(Moulds.GoldFrame, "Grand prize") { Size = new(860, 290), Anchor = Side.Top, Offset = new(0, -298), Content = [rays] };
        Scenario Mark(bool isDone) => card.Plays(_ => tick.Active = isDone);

        // The last order has a pop-up of its own to claim it in.
        return card.With(new RewardMapPrizeView(item, null, null, null, rewards) { IntroLocked = Mark(false), IntroUnlocked = Mark(true), IntroClaimed = Mark(true) });
    }

    private static Element Card()
    {
        var plate = new Plate(Moulds.PaleCard, "Plate") { Inset = default };
        var locked = new Picture(name: "Locked item") { Size = new(130), Anchor = Side.Left, Offset = new(104, 6), KeepShape = true, IsCropped = true, Alpha = 0.55f };
        var done = new Picture(name: "Item") { Size = new(130), Anchor = Side.Left, Offset = new(104, 6), KeepShape = true, IsCropped = true };
        var rewards = RewardHolders.Row(size: 130, spacing: 8);
        rewards.Element.Offset = new(-10, 6);
        var claim = new SmallButton(Text.Of("CLAIM"), tone: Tone.Green) { Name = "Claim reward", Size = new(230, 106), Anchor = Side.Right, Offset = new(-142, 4) };
        var padlock = new Picture("icons/lock", "Lock") { Size = new(76), Anchor = Side.Right, Offset = new(-100, 4) };
        var tick = new Picture("icons/tick", "Tick") { Size = new(92), Anchor = Side.Right, Offset = new(-100, 4) };
        var collectables = RewardHolders.Collectables(150);
        var card = new Slot("Order reward") { Inset = new(18, 18, 0, 0), Size = new(-36, RowHeight), Content = [plate, locked, done, rewards.Element, padlock, tick, claim, collectables.Element] };

        var taking = card.Plays(_ => Show(Moulds.PaleCard, isDone: true, isTaken: true));
        taking.Add(_ => tick.PopIn());
        return card.With(new RewardMapPrizeView(locked, done, claim, collectables, rewards)
        {
            IntroLocked = card.Plays(_ => Show(Moulds.PaleCard, isDone: false, isTaken: false)),
            IntroUnlocked = card.Plays(_ => Show(Moulds.ChosenCard, isDone: true, isTaken: false)),
            IntroClaimed = card.Plays(_ => Show(Moulds.PaleCard, isDone: true, isTaken: true)), UnlockedToClaimed = taking,
        }).Owner as Element ?? card;

        void Show(Mould mould, bool isDone, bool isTaken)
        {
            (plate.Mould, locked.Active, done.Active, padlock.Active) = (mould, !isDone, isDone, !isDone);
            (claim.Active, tick.Active, tick.Scale, tick.Alpha) = (isDone && !isTaken, isTaken, Vector3.One, 1);
            rewards.Element.Alpha = isTaken ? 0.5f : 1;
        }
    }
}
