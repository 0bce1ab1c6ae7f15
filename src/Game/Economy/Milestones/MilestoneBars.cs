using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Economy.Milestones;

/// <summary>How a milestone bar looks: the points' sign at its start, and the prizes above their marks.</summary>
public static class MilestoneBars
{
    private const float BarY = -60;
    private const float PrizeSize = 104;

    /// <summary>Put the view's owner on the screen, and initialise it once that is injected.</summary>
    public static MilestoneProgressBarView Single(string pointsIcon, float width = 885) => Make(pointsIcon, width, [width - 150]);

    /// <summary>The same as a chain of short bars, each with a milestone at its end.</summary>
    public static MilestoneProgressBarView Chain(string pointsIcon, int milestones, float width = 885) =>
        Make(pointsIcon, width, [.. Enumerable.Repeat((width - 150) / milestones, milestones)]);

    private static MilestoneProgressBarView Make(string pointsIcon, float width, float[] lengths)
    {
        var start = -lengths.Sum() / 2;
        var total = new LocalizedText(name: "Points") { Size = new(110, 50), Offset = new(0, -4), Style = Lettering.Edged(44) };
        var sign = new Picture(pointsIcon, "Points sign") { Size = new(124), Offset = new(start - 14, BarY + 6), Content = [total] };
        var landed = new Scenario { _ => sign.ScaleTo(1.25f, 0.08f), _ => sign.ScaleTo(1, 0.2f) };
        var (collectables, bars, content) = (RewardHolders.Collectables(150), new List<MilestoneBarView>(), new List<SceneItem>());
        foreach (var length in lengths)
        {
            // The first one begins below the sign.
            var under = bars.Count == 0 ? 30 : 0;
            var fill = new ProgressBar { Size = new(length + under, 56), Offset = new(start + (length - under) / 2, BarY), Tone = Tone.Green };
            var (along, end) = (new Slot("Milestones") { Size = new(length, 0), Offset = new(start + length / 2, BarY) }, new Slot("Last milestone") { Offset = new(start + length, BarY) });
            var fillBar = new GenericFloatProgressBar { MaxDurationSeconds = 3, ProgressTweener = new() { Accessor = new GenericFloatAccessor(() => fill.Value, value => fill.Value = value) } };
            var textBar = lengths.Length > 1
                ? null
                : new GenericTextProgressBar { MaxDurationSeconds = 3, ProgressTweener = new() { Text = total }, TextCustomizer = new() { CustomizationOptionValue = "Value" } };
            var bar = new MilestoneBarView
            {
                MilestoneViewPrefab = Milestone, LastMilestoneViewPrefab = Milestone, MilestoneViewParent = along, LastMilestoneHolder = end,
                CollectablesView = collectables, FloatProgressBar = fillBar, TextProgressBar = textBar,
            };
            bars.Add(bar);
            content.AddRange([fill, fillBar, bar]);
            if (textBar != null)
                content.Add(textBar);
            start += length;
        }

        var view = new MilestoneProgressBarView
        {
            ProgressMilestoneBarHolders = bars, AnimatingToTargetItemViewPrefab = new("Points", () => FlyingItem(pointsIcon)),
            AccumulationItemHolder = sign, AccumulationScenarioOnReached = landed, AccumulationItemPoolSize = 3,
        };
        var holders = bars.SelectMany(bar => new SceneItem[] { bar.MilestoneViewParent!, bar.LastMilestoneHolder! });
        _ = new Slot("Milestone bar") { Size = new(width, 230), Content = [.. content, .. holders, sign, collectables.Element, landed, view] };
        return view;
    }

    /// <summary>A picture with room for a number, which flies in a bow.</summary>
    public static AnimatingToTargetItemView FlyingItem(string icon)
    {
        var amount = new LocalizedText { Size = new(120, 56), Offset = new(50, -46), Style = Lettering.Edged(48) };
        var view = new AnimatingToTargetItemView { MoveDuration = 0.7f, ScaleBeforeDownDelay = 0.3f, CurveXPosition = 160, DisplayText = amount, DisplayTextPrefix = "+" };
        _ = new Picture(icon, "Flying item") { Size = new(130), IgnoreLayout = true, Content = [amount, view] };
        return view;
    }

    private static MilestoneView Milestone()
    {
        var prize = RewardHolders.Single(PrizeSize);
        prize.Element.Offset = new(0, 116);
        var target = new Label(name: "Target") { Inset = new(6, 6, 0, 2), Style = Lettering.Heavy(36) };
        var mark = new Plate(Moulds.Pill, "Mark") { Size = new(76, 56), Content = [target] };
        var tick = new Picture("icons/tick", "Tick") { Size = new(84), Active = false };
        var claim = new SmallButton(Text.Of("CLAIM"), tone: Tone.Green) { Name = "Claim milestone", Size = new(164, 84), Active = false };

        var reached = new Scenario { _ => { claim.Active = true; } };
        var reach = new Scenario { _ => { claim.Active = true; }, _ => claim.PopIn() };
        var claimed = new Scenario { _ => ShowClaimed() };
        var claiming = new Scenario { _ => ShowClaimed(), _ => tick.PopIn() };
        var view = new MilestoneView
        {
            RewardsHolder = prize, TargetText = target, RewardsCollectionAnchor = prize.Owner, ReachTargetScenario = reach, ReachedTargetScenario = reached,
            ClaimScenario = claiming, ClaimChestScenario = claiming, AutoClaimScenario = claiming, AutoClaimChestScenario = claiming,
            ClaimedScenario = claimed, ClaimedChestScenario = claimed,
        };
        claim.Clicked += () =>
        {
            ShowClaimed();
            view.ClaimMilestoneRewards();
        };
        _ = new Slot("Milestone") { Content = [prize.Element, mark, tick, claim, reached, reach, claimed, claiming, view] };
        return view;

        void ShowClaimed() => (claim.Active, mark.Active, tick.Active, prize.Element.Alpha) = (false, false, true, 0.45f);
    }
}
