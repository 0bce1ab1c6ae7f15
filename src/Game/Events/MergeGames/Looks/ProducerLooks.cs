using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Merge.View.Items;
using Oravine.Game.Events.Merge.View.Looks;
using Oravine.Game.Events.MergeGames.Lessons;
using Oravine.Game.Events.MergeGames.Views.Producers;
using Oravine.Game.Interface.Tutorials.Targets;

namespace Oravine.Game.Events.MergeGames.Looks;

/// <summary>What stands below the board: both producers, and the queue.</summary>
internal static class ProducerLooks
{
    /// <summary>Both producers stand on one line with the multiplier, so high above the display's foot.</summary>
    public const float BaseLine = 140;

    public const float TileSize = 172;

    private const int Tiers = 3;

    /// <param name="art">The producer's drawings, one for each tier: "-1" and so on.</param>
    public static MergeChainMainProducerControllerView Main(string art)
    {
        var picture = new Picture($"{art}-1", "Picture") { Inset = default, KeepShape = true };
        var glow = new Picture("icons/hand", "Hint") { Size = new(130), Anchor = new(0.72f, 0.37f), Active = false };
        var body = new Slot("Body") { Inset = default, Content = [picture] };
        // The roof of a higher tier reaches the info line, where a tap or a lesson's light doesn't mean the producer.
        var stand = new Slot("Stand") { Inset = new(0, 0, -120, 70), Content = [body] };
        var energy = new Pill("icons/energy", "0") { Name = "Energy", Anchor = Side.Bottom, Offset = new(0, 44), Size = new(230, 74) };
        MergeChainMainProducerControllerView? view = null;
        var button = new Button("Main producer", () => view!.OnClick()) { Size = new(430, 380), PressedScale = 0.96f, Content = [stand, energy, glow, new MergeGameItemDropTarget()] };
        button.Add(new TutorialObject(MergeLessons.Producer, button));

        var refusal = button.Plays(_ => Still(body));
        refusal.Add(_ => Tween.To(0f, 1f, 0.35f, time => body.Offset = new(14 * (1 - time) * MathF.Sin(time * 30), 0)).Of(body));
        var item = new MergeGameItemView(button.With(new ProduceComponentView { BoardFullScenario = refusal, OutOfEnergyScenario = refusal }));
        button.Add(item);

        var tiers = Enumerable.Range(1, Tiers).Select(tier => Tier(button, body, picture, $"{art}-{tier}", isFirst: tier == 1)).ToList();
        return view = button.With(new MergeChainMainProducerControllerView(energy.Label, item, tiers)
        {
            ItemArrivedScenario = button.Plays(_ => Still(body).PunchScale(new(0.12f), 0.35f, 3)),
            ShowHintScenario = Pointing(button, glow), HideHintScenario = button.Plays(_ => Hide(glow)),
        });
    }

    /// <param name="need">The words that say what charges it.</param>
    public static SecondaryProducerControllerView Secondary(string art, Text need)
    {
        SecondaryProducerControllerView? view = null;
        var tile = new Tile(art, () => view!.OnSecondaryProducerTap()) { Name = "Secondary producer", Size = new(TileSize), Content = [new MergeGameItemDropTarget()] };
        var (icon, hand) = (tile.Icon, new Picture("icons/hand", "Hint") { Size = new(110), Anchor = new(0.8f, 0.2f), Active = false });
        tile.Add(hand);

        Scenario Rest(bool isActive, bool breathes) => tile.Plays(_ =>
        {
            (Still(icon).IsGrey, icon.Alpha, tile.IsChosen) = (!isActive, isActive ? 1 : 0.75f, isActive);
            if (breathes)
                icon.ScaleTo(1.1f, 0.5f).Loops(-1, LoopKind.Yoyo).Ease(Ease.InOutSine);
        });
        Scenario Jump(float by) => tile.Plays(_ => Still(icon).PunchScale(new(by), 0.3f, 3));
        Tween Shake() => Still(icon).PunchScale(new(0.14f, -0.08f, 0), 0.3f, 4);
        var refusal = tile.Plays(_ => Shake());
        var notice = new LocalizedText(need, "Need") { Size = new(420, 100), Style = Lettering.Edged(40), Active = false, Tappable = false };
        tile.Add(notice);
        var asleep = tile.Plays(_ =>
        {
            Shake();
            return MergeBoardLook.Rise(notice);
        });
        return view = tile.With(new SecondaryProducerControllerView
        {
            ActivationScenario = Jump(0.3f), ItemArrivedScenario = Jump(0.15f), DeactivationScenario = Jump(-0.15f),
            ActivatedTapScenario = Jump(0.15f), FirstActivatedTapScenario = Jump(0.25f), DeactivatedTapScenario = asleep,
            ActivatedIdleScenario = Rest(isActive: true, breathes: false), FirstActivatedIdleScenario = Rest(isActive: true, breathes: true),
            DeactivatedIdleScenario = Rest(isActive: false, breathes: false), BoardFullScenario = refusal, FeedBlockedScenario = refusal,
            ShowHintScenario = Pointing(tile, hand), HideHintScenario = tile.Plays(_ => Hide(hand)),
        });
    }

    public static MergeGameQueueView Queue()
    {
        var count = new Badge("1") { Name = "Waiting items", Anchor = Side.TopRight, Offset = new(-14, -14) };
        var tile = new Tile("icons/gift") { Name = "Queue", Size = new(136), Content = [count] };
        Scenario Jump(float by) => tile.Plays(_ => tile.Jump(by, 0.3f));
        var appear = tile.Plays(_ => tile.Active = true);
        appear.Add(_ => tile.PopIn());
        // Its own object stays switched on, so that the view hears of the first item.
        return new Slot("Queue place") { Size = tile.Size, Content = [tile] }.With(new MergeGameQueueView(tile, tile.Icon, count.Label)
        {
            ShowScenario = tile.Plays(_ => (tile.Active, tile.Alpha, tile.Scale) = (true, 1, Vector3.One)), HideScenario = tile.Plays(_ => tile.Active = false),
            EnqueueScenario = appear, DequeueScenario = tile.Plays(_ => tile.FadeTo(0.5f, 0.2f)), TapScenario = Jump(-0.08f), ItemAddedScenario = Jump(0.12f),
        });
    }

    private static MainProducerTierView Tier(Button button, Slot body, Picture picture, string art, bool isFirst)
    {
        var place = new Slot("Tier");
        button.Add(place);
        Scenario Show() => place.Plays(_ => picture.Art = art);
        var upgrade = place.Plays(_ => picture.Art = art);
        upgrade.Add(_ => Still(body).PunchScale(new(0.25f), 0.5f, 4));
        return place.With(new MainProducerTierView
        {
            ActivatedIdleScenario = Show(), HiddenToActivateScenario = upgrade,
            TapScenario = isFirst ? place.Plays(_ => Still(body).PunchScale(new(0.05f, -0.07f, 0), 0.2f, 2)) : null,
        });
    }

    private static T Still<T>(T element) where T : Element
    {
        Tweens.Kill(element);
        (element.Scale, element.Offset) = (Vector3.One, element.AnchorMin == element.AnchorMax ? element.Offset : Vector2.Zero);
        return element;
    }

    private static Scenario Pointing(Element owner, Picture hand) => owner.Plays(_ =>
    {
        (Still(hand).Active, hand.Alpha) = (true, 1);
        hand.ScaleTo(0.85f, 0.4f).Loops(-1, LoopKind.Yoyo).Ease(Ease.InOutSine);
    });

    private static void Hide(Picture hand)
    {
        Tweens.Kill(hand);
        hand.Active = false;
    }
}
