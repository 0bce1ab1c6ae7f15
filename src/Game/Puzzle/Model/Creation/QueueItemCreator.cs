using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Model.Creation;

/// <summary>Makes what stands in the queue's columns, and the locks of holder slots. None of it has a cell on the board.</summary>
internal sealed class QueueItemCreator(ComponentParsersFactory parsers, ILogger logger)
{
    public Entity CreateShooter(EntityLayoutData element, VedevIvuveWorld world, LevelDifficulty difficulty)
        => CreateShooter(element, world, ParseShooter(element), difficulty switch
        {
            LevelDifficulty.Hard => ViewTypeIds.MachineHard,
            LevelDifficulty.SuperHard => ViewTypeIds.MachineSuperHard,
            _ => ViewTypeIds.Machine,
        });

    /// <summary>A shooter of several colours; colour and bullets come from its first phase, whatever else is configured.</summary>
    public Entity? CreateNestingJelly(EntityLayoutData element, VedevIvuveWorld world)
    {
        var parsed = ParseShooter(element);
        if (parsed.OfType<ColorPhasesComponent>().LastOrDefault() is not { Phases: [var first, ..] })
        {
            var position = element.ReadPosition();
            logger.Error($"Nesting jelly at ({position.X}, {position.Y}) has no color_phases configured - element skipped", "NestingJelly");
            return null;
        }

        var shooter = new ShooterComponent();
        shooter.Amount.Value = first.HitsCount;
        parsed.Add(new ColorComponent { ColorIndex = first.ColorIndex });
        parsed.Add(shooter);
        return CreateShooter(element, world, parsed, ViewTypeIds.NestingJellyMachine);
    }

    /// <summary>Half of a pair; it looks the same whatever view is configured.</summary>
    public Entity CreatePairShooter(EntityLayoutData element, VedevIvuveWorld world)
    {
        var parsed = ParseShooter(element);
        parsed.RemoveAll(component => component is ViewComponent);
        return CreateShooter(element, world, parsed, ViewTypeIds.PairShooter);
    }

    /// <summary>A key opens the group that it names; its own group is not joined.</summary>
    public Entity CreateKey(EntityLayoutData element, VedevIvuveWorld world, string viewTypeId)
    {
        var entity = world.CreateWith(
            element.ReadPosition(),
            new ViewComponent { ViewTypeId = viewTypeId },
            new QueueItemComponent(),
            new NonBlockingQueueItemComponent(),
            new DestroyOnUnlockedComponent());
        world.Add(entity, [.. parsers.ParseAll(element)]);
        return entity;
    }

    public Entity CreateLock(EntityLayoutData element, VedevIvuveWorld world)
    {
        var entity = world.CreateWith(
            element.ReadPosition(),
            new LockedComponent(),
            new DestroyOnUnlockedComponent(),
            new QueueItemComponent(),
            new ViewComponent { ViewTypeId = ViewTypeIds.Lock });
        world.Add(entity, [.. parsers.ParseAll(element)]);
        world.JoinGroup(entity);
        return entity;
    }

    public Entity CreateFirework(EntityLayoutData element, VedevIvuveWorld world) => world.CreateWith(
        element.ReadPosition(),
        new ViewComponent { ViewTypeId = ViewTypeIds.Firework },
        new QueueItemComponent(),
        new NonBlockingQueueItemComponent(),
        new FireworkComponent());

    public Entity CreateHolderLock(EntityLayoutData element, VedevIvuveWorld world)
    {
        var entity = world.CreateWith(new ViewComponent { ViewTypeId = ViewTypeIds.HolderCow });
        world.Add(entity, [.. parsers.ParseAll(element)]);
        return entity;
    }

    private static Entity CreateShooter(EntityLayoutData element, VedevIvuveWorld world, List<IComponent> parsed, string viewTypeId)
    {
        var entity = world.CreateWith(
            element.ReadPosition(),
            new QueueItemComponent(),
            new ViewComponent { ViewTypeId = viewTypeId });
        world.Add(entity, [.. parsed]);
        world.JoinGroup(entity);
        return entity;
    }

    // What hides a cell's colour on the board hides a shooter in the queue.
    private List<IComponent> ParseShooter(EntityLayoutData element)
        => parsers.ParseAll(element).ConvertAll(component => component is HiddenPixelComponent ? new HiddenShooterComponent() : component);
}
