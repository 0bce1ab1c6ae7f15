using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.MiniGames.Picking.Views;

namespace Oravine.Game.Events.MiniGames.Picking.Looks;

/// <summary>What the garden's board is made of: slabs, the hammer that breaks them, and the toy box.</summary>
internal static class DigParts
{
    // Nothing shows through the joints.
    private static readonly Mould Mortar = new(Color.Hex("#6B3B35"), Color.Hex("#6B3B35")) { Radius = 34 };
    private static readonly string[] Stones = ["dig/slab-1", "dig/slab-3", "dig/slab-1", "dig/slab-2", "dig/slab-3"];

    public static Button Slab()
    {
        PickingGameBoardTileComponent tile = null!;
        var stone = new Picture("dig/slab-1", "Stone") { Inset = default };
        var slab = new Plate(Mortar, "Mortar") { Inset = default, Content = [stone] };
        var whole = new Scenario
        {
            _ => { (stone.Art, slab.Active, slab.Scale, slab.Alpha) = (Stones[(tile.X * 2 + tile.Y * 3) % Stones.Length], true, Vector3.One, 1); },
        };
        var broken = new Scenario { _ => { slab.Active = false; } };
        var breaking = new Scenario { { _ => slab.ScaleTo(0.6f, 0.12f), false }, _ => slab.FadeTo(0, 0.12f), _ => { slab.Active = false; } };
        tile = new() { TileIdle = whole, TileBrokenIdle = broken, BrokeTile = breaking };
        // A slab that shrank under the finger would show what lies below for free.
        return new("Slab", tile.OnClick) { PressedScale = 1, IsHeard = false, Content = [slab, whole, broken, breaking, tile] };
    }

    public static Element Cell() => new Slot("Cell") { Content = [new PickingGameBoardItemPlacementComponent()] };

    public static Element Hammer()
    {
        var mallet = new Picture("icons/mallet", "Mallet") { Size = new(210), Pivot = new(0.8f, 0.15f), Offset = new(110, -50) };
        var crumbs = new ParticleElement(Crumbs(), "Crumbs");
        var alone = new Scenario { _ => { mallet.Active = false; }, _ => crumbs.Source.Play() };
        var strike = new Scenario
        {
            _ => { (mallet.Active, mallet.Alpha, mallet.EulerAngles) = (true, 1, new(0, 0, -50)); },
            _ => mallet.RotateTo(new Vector3(0, 0, 25), 0.13f).Ease(Ease.InQuad),
            new PlaySoundCommand { SoundFxType = SoundFxType.BoxDamageCrate },
            _ => crumbs.Source.Play(),
            { _ => mallet.FadeTo(0, 0.25f), false },
        };
        return new Slot("Hammer") { Content = [crumbs, mallet, alone, strike, new PickingGameHammerComponent { BreakTileScenario = alone, BreakTileWithHammerScenario = strike }] };
    }

    public static PickingGameCollectionBoxController Box()
    {
        var places = new Slot("Places") { Offset = new(0, -18) };
        var open = new Scenario { box => { box.Scale = Vector3.One; } };
        var arrive = new Scenario { new PlaySoundCommand { SoundFxType = SoundFxType.PlanePlacement }, box => ((Element)box).PopIn() };
        var close = new Scenario { new PlaySoundCommand { SoundFxType = SoundFxType.Win }, box => box.PunchScale(new(0.08f), 0.5f, swings: 3) };
        var leave = new Scenario
        {
            new PlaySoundCommand { SoundFxType = SoundFxType.Win }, box => box.PunchScale(new(0.08f), 0.5f, swings: 3), box => ((Element)box).PopOut(0.2f),
        };
        var collect = new Scenario { new PlaySoundCommand { SoundFxType = SoundFxType.LotusArrived }, { box => ((Element)box).Jump(0.05f, 0.3f), false } };
        var view = new PickingGameCollectionBoxController(places)
        {
            OpenIdle = open, OpenBox = arrive, CloseBox = close, CloseAndHideBox = leave, CollectItemScenario = collect,
            FrameColor = Color.Hex("#A9713F"), MaxWidth = 840, MaxHeight = 216, Spacing = 12,
        };
        _ = new Picture("dig/box", "Toy box") { Size = new(960, 310), Content = [places, open, arrive, close, leave, collect, view] };
        return view;
    }

    private static ParticleSystem Crumbs() => new()
    {
        PlaysOnEnable = false, Loops = false, Duration = 0.2f, Rate = 0, Bursts = [new(0, 12)], Life = (0.35f, 0.6f), StartSpeed = (250, 520), StartSize = (14, 34),
        Gravity = new(0, -1400, 0), Shape = new CircleShape(40), StartColor = Color.Hex("#BC7C4A"), SizeOverLife = Curve.Linear(0, 1, 1, 0.2f),
    };
}
