using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Puzzle.View.Tutorials;

/// <summary>Stops taps on queue items in some places, until <see cref="ReleaseBlockVedevIvuveQueueItems"/>.</summary>
public sealed class BlockVedevIvuveQueueItemsByLocationCommand : BaseCommand
{
    [Flags]
    public enum LocationFilter
    {
        None = 0,
        Queue = 1,
        Holder = 2,
        ExtraHolder = 4,
        Treadmill = 8,
        Transitioning = 16,
        All = 31,
    }

    [JsonProperty("_locationsToBlock")]
    public LocationFilter LocationsToBlock { get; set; } = LocationFilter.All;

    public override Task Execute()
    {
        if (Container.Root?.TryResolve<IVedevIvuveQueueItemBlockingService>() is not { } blocking)
        {
            Log.Warning("BlockVedevIvuveQueueItemsByLocationCommand: IVedevIvuveQueueItemBlockingService not found");
            return Task.CompletedTask;
        }

        // Each flag is one bit, each place a number from 1.
        for (var place = QueueItemLocation.Queue; place <= QueueItemLocation.Transitioning; place++)
        {
            if (LocationsToBlock.HasFlag((LocationFilter)(1 << ((int)place - 1))))
                blocking.AddBlockingLocation(place);
        }

        return Task.CompletedTask;
    }
}

/// <summary>Ends all blocks, whoever made them.</summary>
public sealed class ReleaseBlockVedevIvuveQueueItems : BaseCommand
{
    public override Task Execute()
    {
        if (Container.Root?.TryResolve<IVedevIvuveQueueItemBlockingService>() is { } blocking)
            blocking.ClearAllBlockingLocations();
        else
            Log.Warning("ReleaseBlockVedevIvuveQueueItems: IVedevIvuveQueueItemBlockingService not found");
        return Task.CompletedTask;
    }
}

public sealed class VedevIvuveLockInputCommand : BaseCommand
{
    public override Task Execute()
    {
        Container.Root!.Resolve<IVedevIvuveTutorialUILockService>().Lock();
        return Task.CompletedTask;
    }
}

public sealed class VedevIvuveReleaseInputCommand : BaseCommand
{
    public override Task Execute()
    {
        Container.Root!.Resolve<IVedevIvuveTutorialUILockService>().Release();
        return Task.CompletedTask;
    }
}

/// <summary>Stops the board's movement. Each pause needs one resume.</summary>
public sealed class VedevIvuvePauseMovementCommand : BaseCommand
{
    public override Task Execute()
    {
        SignalBus.Get<VedevIvuvePauseMovementSignal>().Invoke();
        return Task.CompletedTask;
    }
}

public sealed class VedevIvuveResumeMovementCommand : BaseCommand
{
    public override Task Execute()
    {
        SignalBus.Get<VedevIvuveResumeMovementSignal>().Invoke();
        return Task.CompletedTask;
    }
}

/// <summary>Shows or hides the holder's warning.</summary>
public sealed class VedevIvuveSetActiveHolderWarningCommand : BaseCommand
{
    [JsonProperty("_setActive")]
    public bool SetActive { get; set; } = true;

    public override Task Execute()
    {
        SignalBus.Get<VedevIvuveSetActiveHolderWarningSignal>().Invoke(SetActive);
        return Task.CompletedTask;
    }
}
