/*
 * Builds the controls around a merge board and keeps their figures in step with the host. Presses
 * go straight to methods of MergeBoardHost; the host then raises Changed, and Refresh reads all
 * figures anew, so no count is kept here. Which controls exist depends on the document: producer,
 * queue, second producer and area key are left out where the board has no use for them. The screen
 * takes Root for its layout and hands the producer and tiles to the board's view.
 */
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Harness.Merge;

/// <summary>What stands around a merge board: energy, multiplier, producers, queue, and the key to hidden areas.</summary>
internal sealed class MergeBoardButtons
{
    private readonly MergeBoardHost _host;
    private readonly Pill _energy;
    private readonly SmallButton _multiplier;
    private readonly Picture? _producerPicture;
    private readonly string _producerArt = "";

    public MergeBoardButtons(MergeBoardDocument document, MergeBoardHost host)
    {
        _host = host;
        _energy = new("icons/energy", "", () => host.AddEnergy(50)) { Anchor = Side.Top, Offset = new(-360, -130) };
        _multiplier = new("x1", host.ChooseNextMultiplier, Tone.Violet, "icons/energy") { Name = "Multiplier", Size = new(250, 150) };
        (_multiplier.Anchor, _multiplier.Offset) = (Side.Bottom, new(380, 330));
        Root = new("Buttons") { Inset = default, Content = [_energy, _multiplier] };
        if (document.Beside is [var beside, ..])
        {
            // Cuts the tier off the item id, so that Refresh can put the current one in its place:
            // "oven-1" gives "oven", and at tier 2 the picture becomes "merge/oven-2". The id must
            // contain a hyphen, or the slice throws. Only the first item beside the board gets a
            // view.
            _producerArt = beside.ItemId[..beside.ItemId.LastIndexOf('-')];
            Root.Add((Producer = CreateProducer(_producerPicture = new($"merge/{beside.ItemId}", "Picture") { Inset = default, KeepShape = true }, host)).Owner);
        }

        if (document.HasQueue)
            Root.Add(Queue = new("icons/gift", host.ReleaseFromQueue) { Name = "Queue", Anchor = Side.Bottom, Offset = new(-380, 330), Size = new(220) });
        if (document.SecondaryProducer != null)
        {
            Root.Add(SecondaryProducer = new("merge/beehive", host.TapSecondaryProducer) { Name = "Secondary producer", Size = new(220) });
            (SecondaryProducer.Anchor, SecondaryProducer.Offset) = (Side.Bottom, new(-380, 600));
            // Makes the tile a place where an item can be dropped, besides being tapped.
            SecondaryProducer.Add(new MergeGameItemDropTarget());
        }

        // Cells with an area index of 0 belong to no hidden area, so a board with only such cells
        // needs no key.
        if (document.Board.Exists(row => row.Exists(cell => cell.AreaIndex > 0)))
        {
            var key = new SmallButton("Open an area", host.RevealNextArea, Tone.Green, "icons/key") { Name = "Reveal", Size = new(480, 128) };
            Root.Add(key);
            (key.Anchor, key.Offset) = (Side.Top, new(240, -130));
        }

        // Changed is raised only on later changes, so the first figures have to be filled in by
        // hand.
        host.Changed += Refresh;
        Refresh();
    }

    public Slot Root { get; }

    /// <summary>The main producer, unless the board has its own on the grid.</summary>
    public MergeGameItemView? Producer { get; }

    public Tile? Queue { get; }

    public Tile? SecondaryProducer { get; }

    private static MergeGameItemView CreateProducer(Picture picture, MergeBoardHost host)
    {
        var cost = new Label("1") { Style = Lettering.Heavy(44), Color = Color.White, Inset = new(30, 0, 0, 0) };
        var energy = new Picture("icons/energy") { Size = new(78), Anchor = Side.Left };
        var price = new Plate(Moulds.Pill, "Price") { Size = new(150, 66), Anchor = Side.Bottom, Content = [cost, energy] };
        // Only the picture lies in the body, so the shake below moves it while the price stays
        // still.
        var body = new Slot("Body") { Inset = default, Content = [picture] };
        var button = new Button("Producer", host.TapProducer)
        {
            Size = new(400), Anchor = Side.Bottom, Offset = new(0, 420), PressedScale = 1, Content = [body, price, new MergeGameItemDropTarget()],
        };
        var refusal = new Scenario();
        // Ends a shake that is still running, so that quick refusals do not pull at the same
        // offset together.
        refusal.Add(_ => Tweens.Kill(body));
        // The swing starts at up to 14 units and shrinks to nothing as time goes to 1, so the body
        // ends at offset 0. Halfway, it is 14 * 0.5 * sin(15), about 4.6.
        refusal.Add(_ => Tween.To(0f, 1f, 0.35f, time => body.Offset = new(14 * (1 - time) * MathF.Sin(time * 30), 0)).Of(body));
        button.Add(refusal);
        var view = new ProduceComponentView
        {
            IdleTransform = picture, EnergyDisplay = price, EnergyCostText = cost, BoardFullScenario = refusal, OutOfEnergyScenario = refusal,
        };
        button.Add(view);
        var item = new MergeGameItemView(view);
        button.Add(item);
        return item;
    }

    private void Refresh()
    {
        var multiplier = _host.SelectedMultiplier;
        _energy.Text = $"{_host.CurrencyAmount}";
        _multiplier.Text = $"x{multiplier}";
        Badge(Queue, _host.Queue?.Count ?? 0);
        Badge(SecondaryProducer, _host.SecondaryTaps);
        // Comparing with true also covers a board without a producer, where the call yields null.
        if (Producer?.TryGetComponentView<ProduceComponentView>(out var producer) != true)
            return;
        // A tap costs as much energy as the multiplier, so the same number serves as price and as
        // the limit for being able to pay: at x4, 3 energy is too little.
        producer!.SetProducerState(multiplier, multiplier, _host.CurrencyAmount >= multiplier);
        // Without a provider the tier counts as 1. The clamp keeps the picture's name between -1
        // and -3, whatever tier the engine reports.
        var tier = Math.Clamp(_host.Controller.EngineAnalyticsDataProvider?.GetProducerTier() ?? 1, 1, 3);
        _producerPicture!.Art = $"merge/{_producerArt}-{tier}";
    }

    private static void Badge(Tile? tile, int count)
    {
        // A missing badge counts as "0", so an unchanged number leaves the tile alone instead of
        // building a new badge at each refresh. A count that falls to 0 removes the badge.
        if (tile != null && (tile.Badge?.Label.Shown ?? "0") != $"{count}")
            tile.Badge = count > 0 ? new($"{count}") : null;
    }
}
