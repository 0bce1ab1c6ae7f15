using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Puzzle.Model.Configuration;

namespace Oravine.Game.Puzzle.View;

/// <summary>The pool of everything that a level shows. What is called "X" there is built by the template "Puzzle/X".</summary>
public static class PuzzlePool
{
    public const string Id = "VedevIvuvePool";

    private static readonly (string Id, int Amount)[] BoardViews =
    [
        ("BulletView", 20), ("ArrowIndicator", 15), ("ConnectionPipe", 10), ("Skateboard", 6),
        ("GateBlockerView", 4), ("ChainBlockerView", 3), ("BlockedAreaBlockerView", 3), ("CollectableUfoView", 1), ("HolderCowView", 1),
        ("MergedPixelBlockerView", 2), ("RemovableWallBlockerView", 2), ("ColorChangingBlockerView", 2), ("CupcakeTrayBlockerView", 2),
        ("AccordionBlockerView", 2), ("PreBoosterBombView", 0), ("ClawEffectView", 1), ("PropellerEffectView", 1), ("CellView", 2000),
    ];

    public static ObjectPoolContextConfiguration Describe(VedevIvuveConfiguration configuration) => new()
    {
        Id = Id,
        ActivateOnGet = true,
        PoolIsWarmOnStart = true,
        PoolElements =
        [
            .. BoardViews.Concat(configuration.QueueElements.Select(element => (element.Id, element.InitialPoolAmount)))
                .Where(view => Templates.Has($"Puzzle/{view.Item1}"))
                .Select(view => new ObjectPoolElement<SceneObject> { Id = view.Item1, Template = $"Puzzle/{view.Item1}", InitialAmount = view.Item2 }),
        ],
    };

    public static SceneObject? Take(this IObjectPool pool, string id) => pool.Get<SceneObject>(Id, id);

    /// <summary>What went with the world that it stood in has no way back.</summary>
    public static void GiveBack(this IObjectPool pool, SceneObject view)
    {
        if (view.Exists())
            pool.Return(Id, view);
    }
}
