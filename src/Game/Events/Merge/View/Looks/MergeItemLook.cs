using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View.Flights;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View.Looks;

/// <summary>The templates of all items that a merge board can hold. An item's asset key is its drawing in the folder "merge".</summary>
public static class MergeItemLook
{
    /// <summary>The side of a cell.</summary>
    public const float Cell = 145;

    private static readonly Color BoundGround = Color.Hex("#BBA9EC");

    /// <param name="paysRewards">Whether the item can be collected for something that it names.</param>
    /// <param name="produces">Whether a tap makes it give others, for energy.</param>
    public static MergeGameItemView Create(string assetKey, bool paysRewards = false, bool produces = false)
    {
        var picture = new Picture($"merge/{assetKey}", "Picture") { Inset = new(3), KeepShape = true };
        var glitter = new Slot("Glitter") { Active = false };
        var worth = new Label(name: "Worth") { Size = new(Cell, 44), Anchor = Side.Bottom, Offset = new(0, 27), Style = Lettering.Edged(36) };
        var look = new Slot("Look") { Inset = default, Content = [picture, glitter] };
        var bond = new Slot("Bond") { Inset = default, Active = false };
        var ground = new Picture(name: "Bound ground") { Inset = default, Color = BoundGround, Active = false };
        var item = new Slot(assetKey) { Size = new(Cell), CatchesTaps = false, Content = [ground, look, bond] };
        if (paysRewards)
            look.Add(worth);

        // What lies chained below a box is seen as soon as the box has gone.
        Scenario Bind(bool isBound) => item.Plays(_ => (bond.Active, ground.Active) = (Chain(bond, isBound), isBound));
        var (bind, release) = (Bind(true), Bind(false));
        CollectablesView? collectables = null;
        if (paysRewards)
            item.Add((collectables = RewardHolders.Collectables(110)).Element);

        List<ComponentView> views =
        [
            new LockComponentView
            {
                Scenarios = [new(CellType.Free, release), new(CellType.Box, release), new(CellType.Locked, bind), new(CellType.LockedBox, bind)],
            },
            new SortingOrderComponentView(),
            new HintComponentView(),
            new InteractionComponentView
            {
                DragStartScenario = item.Plays(_ => Still(look).ScaleTo(1.14f, 0.12f)),
                DragEndScenario = item.Plays(_ => Still(look).ScaleTo(1, 0.2f).Ease(Ease.OutBack)),
            },
            new MergeComponentView(item.Plays(_ => Grow(look))),
            new DestroyComponentView(item.Plays(_ => Still(look).ScaleTo(0.1f, 0.12f).Ease(Ease.InQuad))),
            new RemovableComponentView(item.Plays(_ => Still(look).ScaleTo(0, 0.22f).Ease(Ease.InBack))),
            new SpawnComponentView(item.Plays(_ => Shake(look)), item.Plays(_ => Still(look).ScaleTo(0, 0.25f).Ease(Ease.InBack))),
            new GlitterEffectComponentView
            {
                ParticlesOnScenario = item.Plays(_ => Sparkle(glitter)), ParticlesOffScenario = item.Plays(_ => glitter.Active = false),
            },
        ];
        if (paysRewards)
            views.Add(new ResourceComponentView(worth, collectables));
        if (produces)
            views.Add(CreateProducer(item, look, picture));
        // The last one takes back what the others have begun.
        views.Add(new RestingLook(look));
        foreach (var view in views)
            item.Add(view);
        return item.With(new MergeGameItemView(views));
    }

    /// <summary>What carries an item through the air.</summary>
    public static MergeGameBoardElementAToB CreateFlight()
    {
        var mover = new GenericAToB();
        return new Slot("Flight") { Size = new(Cell), CatchesTaps = false, Content = [mover] }.With(new MergeGameBoardElementAToB(mover));
    }

    /// <summary>What carries an item's picture to an order.</summary>
    public static MergeGameOrderAtoB CreateOrderFlight()
    {
        var (picture, mover) = (new Picture(name: "Picture") { Inset = default, KeepShape = true }, new GenericAToB());
        return new Slot("Order flight") { Size = new(Cell), CatchesTaps = false, Content = [picture, mover] }.With(new MergeGameOrderAtoB(picture, mover));
    }

    internal static T With<T>(this SceneObject owner, T component) where T : Component
    {
        owner.Add(component);
        return component;
    }

    internal static Scenario Plays(this SceneObject owner, Func<SceneObject, Tween> play)
    {
        var scenario = new Scenario();
        scenario.Add(play);
        return owner.With(scenario);
    }

    internal static Scenario Plays(this SceneObject owner, Action<SceneObject> act)
    {
        var scenario = new Scenario();
        scenario.Add(act);
        return owner.With(scenario);
    }

    private static ProduceComponentView CreateProducer(Slot item, Slot look, Picture picture)
    {
        var cost = new Label("1", "Cost") { Inset = new(40, 8, 0, 2), Style = Lettering.Heavy(30) };
        var energy = new Plate(Moulds.Pill, "Energy")
        {
            Size = new(84, 38), Anchor = Side.Bottom, Offset = new(0, 19), Active = false, Content = [new Picture("icons/energy") { Size = new(46), Anchor = Side.Left, Offset = new(16, 0) }, cost],
        };
        item.Add(energy);
        Scenario Shine(Color color) => item.Plays(_ => cost.Color = color);
        return new()
        {
            EnergyDisplay = energy, EnergyCostText = cost, IdleTransform = picture,
            BoardFullScenario = item.Plays(_ => Shake(look)), OutOfEnergyScenario = item.Plays(_ => Shake(look)),
            PowerBoostScenarios = new Dictionary<int, ScenarioBase> { [1] = Shine(Color.White), [2] = Shine(Palette.Yellow), [4] = Shine(Palette.Orange) },
        };
    }

    private static bool Chain(Slot bond, bool isBound)
    {
        if (isBound && bond.Children.Count == 0)
            bond.Add(new Picture("merge/cell-chain") { Size = new(Cell * 1.04f, Cell * 0.45f), Anchor = Side.Bottom, Offset = new(0, 40), KeepShape = true });
        return isBound;
    }

    /// <summary>One movement ends the one before, so that none is left half done.</summary>
    private static Slot Still(Slot look)
    {
        Tweens.Kill(look);
        return look;
    }

    private static Tween Grow(Slot look)
    {
        Still(look).Scale = new(0.5f);
        return look.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
    }

    private static Tween Shake(Slot look)
    {
        Still(look).Scale = Vector3.One;
        return look.PunchScale(new(0.16f, -0.12f, 0), 0.25f, 3);
    }

    private static void Sparkle(Slot glitter)
    {
        if (glitter.Children.Count == 0)
            glitter.Content = [Marks.Sparkle(-46, 44, 40), Marks.Sparkle(50, 10, 30)];
        glitter.Active = true;
        for (var i = 0; i < glitter.Children.Count; i++)
        {
            var sparkle = glitter.Children[i];
            Tweens.Kill(sparkle);
            sparkle.Scale = Vector3.One;
            sparkle.ScaleTo(0.3f, 0.8f).Delay(0.4f * i).Loops(-1, LoopKind.Yoyo).Ease(Ease.InOutSine);
        }
    }

    /// <summary>Ends whatever moves the picture, and puts it right for the next use.</summary>
    private sealed class RestingLook(Element look) : ComponentView
    {
        public override void Reset()
        {
            Tweens.Kill(look);
            (look.Scale, look.Position, look.Alpha) = (Vector3.One, Vector3.Zero, 1);
        }
    }
}
