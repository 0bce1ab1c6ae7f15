using Oravine.Game.Events.Progress.Steps;

namespace Oravine.Game.Events.LiveOps;

/// <summary>Shows where the player is on a track.</summary>
public abstract class GenericProgressBarComponent : Component
{
    public abstract Task ShowIdleProgress(GenericProgressIdleBarComponentData data);

    public abstract Task ShowProgress(GenericProgressBarComponentData data);
}

/// <summary>Plays a track's steps on the parts that a view has; what it has no part for is passed over.</summary>
public sealed class GenericProgressViewController(GenericProgressBarComponent barComponent) : Component
{
    private readonly Dictionary<Type, Func<GenericProgressComponentData, Task>> _componentsActions = [];

    /// <summary>Must come before the first show.</summary>
    public void Init()
    {
        Map<GenericProgressBarComponentData>(barComponent.ShowProgress);
        Map<GenericProgressIdleBarComponentData>(barComponent.ShowIdleProgress);
    }

    public bool CanShowProgress(List<List<GenericProgressComponentData?>>? steps) => steps != null;

    /// <summary>A cancelled show stops between two steps.</summary>
    public async Task ShowProgress(List<List<GenericProgressComponentData?>>? steps, CancellationToken token)
    {
        foreach (var step in steps ?? [])
        {
            await Task.WhenAll(step.Select(Play).OfType<Task>().ToList());
            token.ThrowIfCancellationRequested();
        }
    }

    private Task? Play(GenericProgressComponentData? data) => data == null ? null : _componentsActions.GetValueOrDefault(data.GetType())?.Invoke(data);

    private void Map<T>(Func<T, Task> play) where T : GenericProgressComponentData => _componentsActions[typeof(T)] = data => play((T)data);
}
