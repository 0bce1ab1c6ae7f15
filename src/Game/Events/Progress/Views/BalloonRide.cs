/*
 * Builds the scenes of the balloon ride: the track page, its badge, the rules and the stake shown
 * before a level. The page and the badge share MakeLife, which turns a change in lives into a
 * change of the basket's picture, and SetBalloons is the one place where that picture and its size
 * are chosen. The track is made of cell templates that repeat, with a first and a last cell of
 * their own. Cell positions, islands and the points where the basket stands all come from the same
 * constants, so they have to be changed together.
 */
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Progress.Stakes;
using Oravine.Game.Events.Progress.Track;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.LiveOps.Progress.Views;

namespace Oravine.Game.Events.Progress.Views;

/// <summary>A ride from island to island in a basket that hangs on as many balloons as the player has lives.</summary>
internal static class BalloonRide
{
    /// <summary>
    /// The basket sizes and pictures run from 0 to this number, so a higher one needs another entry
    /// in BasketSizes and another picture.
    /// </summary>
    private const int Balloons = 3;
    /// <summary>
    /// Twice this, 10, is the number of looping cells and matches the ten entries of Islands.
    /// Mission index 10 uses Cell(10), a flag again, and index 11 returns to Cell(1). The loop's
    /// even length also keeps left and right alternating where it restarts.
    /// </summary>
    private const int CheckpointEvery = 5;
    private const float CellHeight = 400;
    private const float EndHeight = 960;
    private const float IslandX = 270;
    private const float IslandY = 130;

    // From one flag to the next but one.
    private static readonly string[] Islands = ["flag", "1", "windmill", "tent", "2", "flag", "pond", "1", "tent", "windmill"];

    // As the baskets are drawn, the first without a balloon. Each stands on the point that is a sixth of its height up.
    private static readonly Vector2[] BasketSizes = [new(128, 180), new(128, 480), new(260, 444), new(276, 507)];

    [Template(TrackPage.Folder + "Ride")]
    private static SceneObject BuildPage()
    {
        var basket = new Picture("balloon-ride/basket-3", "Basket") { Size = BasketSizes[3] };
        var figure = new Slot("Balloonist") { Scale = new(0.74f), Content = [basket] };
        // Sets the pivot too, which the initializer above leaves out.
        SetBalloons(basket, Balloons);
        return new TrackPage
        {
            Items = new(Cell(0), EndCell(), [.. Enumerable.Range(1, 2 * CheckpointEvery).Select(Cell)]),
            Header = "headers/balloon-ride-high",
            HeaderHeight = 760,
            Ground = new Picture("balloon-ride/sky", "Sky"),
            Figure = figure,
            MissionSeconds = 1.2f,
            LifeComponent = MakeLife(basket),
            MoveScenarios = new()
            {
                LiftOffScenario = TrackPage.Sway(figure, 0.3f, SoundFxType.SpringActivation), GoUpScenario = TrackPage.Sway(figure, 0.3f, SoundFxType.NewQiroPassMissionProgress),
                FallingDownScenario = TrackPage.Sway(figure, 0.3f, SoundFxType.Fail),
                LandedScenario = new Scenario { _ => SoundManager.Instance?.PlaySoundFx(SoundFxType.SpringPlacement), { _ => figure.PunchScale(new(0.1f, -0.15f, 0), 0.35f, 4), true } },
            },
            MilestoneReachedScenario = new Scenario { _ => SoundManager.Instance?.PlaySoundFx(SoundFxType.NewQiroPassMissionCompleted) },
        }.Build("Ride");
    }

    [Template(TrackPage.Folder + "RideBadge")]
    private static SceneObject BuildBadge() => TrackBadge.Build("balloon-ride/basket-3", MakeLife);

    [Template(TrackPage.Folder + "RideRules")]
    private static SceneObject BuildRules() => TrackRulesPage.Build(
        "headers/balloon-ride", ("icons/game", "RIDE_RULE_1"), ("balloon-ride/basket-0", "RIDE_RULE_2"), ("balloon-ride/island-flag", "RIDE_RULE_3"));

    /// <summary>What a lost level puts at stake.</summary>
    [Template(TrackPage.Folder + "RideStake")]
    private static SceneObject BuildStake()
    {
        // One tile for each number of lives, the first for one life. All start inactive.
        var tiles = Enumerable.Range(1, Balloons)
            .Select(life => new RewardTile($"balloon-ride/basket-{life}", Text.Of("RIDE_STAKE", "1 of {0}", life)) { Icon = { KeepShape = true, Size = new(140, 176) }, Active = false }).ToArray();
        var stake = new Slot("Balloons") { Size = tiles[0].Size, MinSize = tiles[0].Size };
        // The view gets the very tiles that the slot contains, so what it does to them shows in
        // the slot.
        stake.Content = [.. tiles, new GenericProgressAreYouSureContentItemView(tiles)];
        return stake;
    }

    /// <summary>
    /// The arrays start at different counts: index 0 means one balloon in idle and restored, but
    /// none left in popped. The same popped array fills all three rows of DecreaseLifeScenarios, so
    /// how many lives there were before makes no difference to what plays.
    /// </summary>
    private static GenericProgressLifeComponent MakeLife(Picture basket)
    {
        var idle = Enumerable.Range(1, Balloons).Select(life => new Scenario { _ => SetBalloons(basket, life) }).ToArray();
        var popped = Enumerable.Range(0, Balloons).Select(left => Pop(basket, left)).ToArray();
        var restored = Enumerable.Range(1, Balloons).Select(life => new Scenario
        {
            _ => SetBalloons(basket, life), _ => SoundManager.Instance?.PlaySoundFx(SoundFxType.NewQiroPassUnlock), { _ => basket.PunchScale(new(0.15f), 0.4f, 4), true },
        }).ToArray();
        basket.Content = [.. idle, .. popped, .. restored];
        return new()
        {
            IdleLifeScenarios = idle, DecreaseLifeScenarios = [popped, popped, popped], IncreaseLifeScenarios = restored, IncreaseLifeInAirScenarios = restored,
        };
    }

    /// <summary>
    /// Each call adds a burst picture of its own to the basket, inactive until the scenario runs.
    /// </summary>
    private static Scenario Pop(Picture basket, int left)
    {
        var pop = new Picture("balloon-ride/pop", "Pop") { Anchor = Side.Top, Offset = new(0, -70), Size = new(208), Active = false };
        basket.Add(pop);
        return new()
        {
            _ =>
            {
                // The balloon goes in the same step in which the burst appears over the basket, so
                // the change of picture falls together with the burst. The last step hides the
                // burst again, ready for another run.
                SetBalloons(basket, left);
                pop.Active = true;
                SoundManager.Instance?.PlaySoundFx(SoundFxType.PlaneExplode);
            },
            { _ => pop.PopIn(0.2f), true },
            { _ => pop.PopOut(), true },
            _ => pop.Active = false,
        };
    }

    private static void SetBalloons(Picture basket, int count)
    {
        // The count must lie between 0 and 3, the range of BasketSizes. The pivot a sixth of the
        // way up keeps the standing point in place when the height changes: it is 30 above the
        // lower edge for the empty basket of 180, and 80 for the one of 480.
        basket.Art = $"balloon-ride/basket-{count}";

        // On the badge it fills the frame that it stands in.
        if (basket.AnchorMin == basket.AnchorMax)
            (basket.Size, basket.Pivot) = (BasketSizes[count], new(0.5f, 1 / 6f));
    }

    // The islands stand left and right in turn, each across from the prize of its mission.
    private static RowTemplate<GenericProgressScrollItem> Cell(int index)
    {
        // Even indexes put the island at -270 and the prize at 270, odd ones the other way round.
        // The prize's height, 130 - 400 / 2 = -70, is the island's height counted from the cell's
        // middle instead of its lower edge.
        var x = index % 2 == 0 ? -IslandX : IslandX;
        // A function rather than a ready array, so that every cell made from the template gets
        // elements of its own. The first cell has no dots leading in, as nothing comes before it.
        Element[] Scenery() => [.. index > 0 ? [Flight("in", CellHeight, x)] : (Element[])[], Flight("out", CellHeight, x), Island(Islands[index % Islands.Length], x, IslandY)];
        return new($"Island {index}", () => TrackCell.Make($"Island {index}", CellHeight, new(-x, IslandY - CellHeight / 2), (new(x, IslandY), new(x, IslandY)), Scenery()));
    }

    /// <summary>
    /// Holds two islands: the last mission's on the left at a height of 130, and the final one a
    /// normal cell's height above, at 530. The basket enters at the first and leaves at 130 + 400 +
    /// 30 = 560, on the second.
    /// </summary>
    private static RowTemplate<GenericProgressScrollItem> EndCell() => new("End", () => TrackCell.Make(
        "End", EndHeight, new(IslandX, IslandY - EndHeight / 2), (new(-IslandX, IslandY), new(210, IslandY + CellHeight + 30)),
        Flight("in", CellHeight, -IslandX), Flight("end", EndHeight, -IslandX), Island("1", -IslandX, IslandY),
        new Picture("balloon-ride/island-end", "Island") { Anchor = Side.Bottom, Pivot = new(0.5f, 0.48f), Offset = new(0, IslandY + CellHeight), Size = new(600, 650) }));

    /// <summary>
    /// The offset places the point 0.42 of the way up the picture, about 181 of 432, so a basket
    /// given the same x and y stands on the island and not at its lower edge.
    /// </summary>
    private static Picture Island(string art, float x, float y) =>
        new($"balloon-ride/island-{art}", "Island") { Anchor = Side.Bottom, Pivot = new(0.5f, 0.42f), Offset = new(x, y), Size = new(400, 432) };

    /// <summary>The dots that lead to an island or on from it. They are drawn for the islands on the left.</summary>
    private static Picture Flight(string part, float height, float x) =>
        new($"balloon-ride/flight-{part}", "Flight") { Anchor = Side.Bottom, Pivot = Side.Bottom, Size = new(Display.Width, height), Scale = new(x < 0 ? 1 : -1, 1, 1) };
}
