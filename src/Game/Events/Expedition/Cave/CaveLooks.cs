/*
 * Builds the templates of the board's tiles, one for each stone, and the reward data that stands
 * for an amount of bombs. A tile is a button with stacked pictures and a set of scenarios, which
 * CaveTileView receives: one covers the tile, one fades it out, and three break the cover and show
 * a mole or a prize. The scenarios work on the same pictures and the same prize slot, so each
 * change they make has to be undone by the covering scenario or by Return before the tile is used
 * again.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Generic;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Expedition.World.Motion;

namespace Oravine.Game.Events.Expedition.Cave;

/// <summary>The tiles of "Mole Hill", and its bombs.</summary>
internal static class CaveLooks
{
    private const float Side = 180;

    /// <summary>
    /// The order counts: the board draws a look by its index here, so moving an entry changes what
    /// a given seed shows.
    /// </summary>
    private static readonly string[] Stones = ["clay", "moss", "sand", "stone"];

    [Template(RewardLooks.Folder + "mole_bombs")]
    private static SceneObject Bombs() => RewardLooks.Currency("cave/bomb");

    public static GenericRewardsData Currency(string name, int amount) => new([new GenericRewardData(RewardTypes.Dynamic, name, 0, (int)GiftType.DynamicCurrency, amount)]);

    /// <param name="flights">Lies over the board, for the prizes on their way.</param>
    public static ExpeditionCaveTilesLibrary Tiles(Element flights) => new([.. Stones.Select(stone => (Func<SceneObject>)(() => Tile(stone, flights)))]);

    private static Button Tile(string stone, Element flights)
    {
        var cover = new Picture($"cave/tile-{stone}", "Cover") { Inset = new(-2), Active = false };
        var cracks = new Picture("cave/cracks", "Cracks") { Inset = new(20), Active = false };
        cover.Add(cracks);
        var mole = new Picture("cave/mole-cross", "Mole") { Inset = new(12), KeepShape = true, Active = false };
        var reward = RewardHolders.Single(Side * 0.75f);
        reward.Element.Active = false;
        var prize = new Slot("Prize") { Size = new(Side), Content = [reward.Element] };
        // Both paths move the same slot, so they start disabled and each is enabled only for its
        // own flight.
        var (inventory, grandPrize) = (new AnimatorPath(prize) { Enabled = false }, new AnimatorPath(prize) { Enabled = false });
        var tile = new Button("Cave tile") { PressedScale = 0.95f, IsHeard = false };
        // Undoes what the other scenarios leave behind, such as a faded or inactive cover, before
        // the cover pops in.
        Scenario covered = new()
        {
            _ => { (cover.Active, cover.Alpha, cover.Scale, cracks.Active, mole.Active) = (true, 1, Vector3.One, false, false); }, _ => cover.PopIn(0.25f),
        };
        Scenario hide = new() { _ => cover.FadeTo(0.35f, 0.3f) };
        Scenario empty = new();
        AddBreak(empty, cover, cracks);
        empty.Add(_ => { mole.Active = true; });
        empty.Add(_ => mole.PopIn());
        empty.Add(_ => Tween.Call(0.35f));
        empty.Add(_ => mole.PopOut());
        empty.Add(_ => { mole.Active = false; });
        Scenario plain = new(), grand = new();
        // The two prize scenarios have the same steps and differ in path, pause and sound. The
        // grand prize stays in view for 0.7 seconds before it flies, a plain one for 0.25.
        foreach (var (scenario, path, pause, sound) in new[] { (plain, inventory, 0.25f, SoundFxType.CoinAppear), (grand, grandPrize, 0.7f, SoundFxType.Win) })
        {
            AddPrize(scenario, sound, pause);
            // The start is taken only now, when the prize already lies in the flights layer. The
            // curve time goes back to 0 before the path is enabled, because an earlier flight left
            // it at 1.
            scenario.Add(_ => { path.InitializeStartPosition(); (path.CurveTime, path.Enabled) = (0, true); });
            scenario.Add(_ => Tween.To(0, 1f, 0.45f, time => path.CurveTime = time).Ease(Ease.InQuad).Of(prize));
            // Switched off at the end of the flight, before the prize is popped out and put back.
            scenario.Add(_ => { path.Enabled = false; });
            scenario.Add(_ => prize.PopOut());
            scenario.Add(_ => Return(prize, tile));
        }

        var view = new CaveTileView(tile, reward)
        {
            ResetScenario = covered, HideTileScenario = hide, RevealEmptyScenario = empty, RevealRewardScenario = plain,
            RevealGrandPrizeScenario = grand, InventoryAnimatorPath = inventory, GrandPrizeAnimatorPath = grandPrize,
        };
        // Every second stone has its hole mirrored: clay and sand at 0 and 2 keep a scale of 1,
        // moss and stone at 1 and 3 get -1.
        tile.Content = [new Picture("cave/hole", "Hole") { Inset = default, Scale = new(Array.IndexOf(Stones, stone) % 2 == 0 ? 1 : -1, 1, 1) },
            mole, cover, prize, covered, hide, empty, plain, grand, inventory, grandPrize, view];
        return tile;

        void AddPrize(Scenario scenario, SoundFxType sound, float pause)
        {
            AddBreak(scenario, cover, cracks);
            scenario.Add(new PlaySoundCommand { SoundFxType = sound });
            // Taken out of its tile for the flight across the board; Return puts it back as the
            // last step.
            scenario.Add(_ => prize.SetParent(flights));
            scenario.Add(_ => prize.PopIn());
            scenario.Add(_ => Tween.Call(pause));
        }
    }

    /// <summary>
    /// The common start of the empty and both prize scenarios. It ends with the cover inactive, and
    /// only the covering scenario makes it active again.
    /// </summary>
    private static void AddBreak(Scenario scenario, Picture cover, Picture cracks)
    {
        scenario.Add(_ => { cracks.Active = true; });
        scenario.Add(new PlaySoundCommand { SoundFxType = SoundFxType.BoxRemoval });
        scenario.Add(_ => cover.PunchScale(new(0.1f), 0.18f, swings: 3));
        scenario.Add(_ => cover.PopOut());
        scenario.Add(_ => { cover.Active = false; });
    }

    private static void Return(Slot prize, SceneObject tile)
    {
        // The parent comes first, since the offset set next is meant relative to the tile. Offset,
        // scale and alpha are reset because the flight and the pop-out have changed them.
        prize.SetParent(tile, keepWorld: false);
        (prize.Offset, prize.Scale, prize.Alpha) = (Vector2.Zero, Vector3.One, 1);
        // The reward was made inactive when the tile was built, and goes back to that, so that an
        // old prize isn't seen at the next use.
        foreach (var shown in prize.Children)
            shown.Active = false;
    }
}
