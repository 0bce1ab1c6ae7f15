/*
 * Takes the steps made by a convertor and sends each entry to the component that can show it. Init
 * fills a table from data type to action, and ShowProgress walks the steps in order, looking up
 * every entry there. Entries of one step play together, and the next step waits for them all. A
 * view sets just the components it has.
 */
using Oravine.Game.LiveOps.Progress.Steps;

namespace Oravine.Game.LiveOps.Progress.Views;

/// <summary>Plays a track's steps on the parts that a view has; what it has no part for is passed over.</summary>
public sealed class GenericProgressViewController
{
    /// <summary>
    /// Empty until Init; before that, entries find no action and are passed over without an error.
    /// An action returns null when its component is not set.
    /// </summary>
    private readonly Dictionary<Type, Func<GenericProgressComponentData, Task?>> _componentsActions = [];

    public GenericProgressAccumulationComponent? AccumulationComponent { get; init; }

    public GenericProgressLifeComponent? LifeComponent { get; init; }

    public GenericProgressRewardIndicationComponent? RewardIndicationComponent { get; init; }

    public GenericProgressBarComponent? BarComponent { get; init; }

    public GenericProgressInfoComponent? InfoComponent { get; init; }

    public GenericProgressEndComponent? EndComponent { get; init; }

    /// <summary>Must come before the first show.</summary>
    public void Init()
    {
        Map<GenericProgressBarComponentData>(data => BarComponent?.ShowProgress(data));
        Map<GenericProgressIdleBarComponentData>(data => BarComponent?.ShowIdleProgress(data));
        Map<GenericProgressInfoComponentData>(_ => InfoComponent?.ShowInfoFtue());
        Map<GenericProgressIdleInfoComponentData>(data => InfoComponent?.InitInfo(data));
        Map<GenericProgressAccumulationComponentData>(data => AccumulationComponent?.ShowAccumulation(data));
        Map<GenericProgressIdleLifeComponentData>(data => LifeComponent?.ShowIdleLife(data));
        Map<GenericProgressDecreaseLifeComponentData>(data => LifeComponent?.ShowDecreaseLife(data));
        Map<GenericProgressIncreaseLifeComponentData>(data => LifeComponent?.ShowIncreaseLife(data));
        Map<GenericProgressIncreaseLifeInAirComponentData>(data => LifeComponent?.ShowIncreaseLifeInAir(data));
        Map<GenericProgressRewardIndicationComponentData>(data => RewardIndicationComponent?.ShowIdleRewardIndication(data));
        Map<GenericProgressInRewardIndicationComponentData>(data => RewardIndicationComponent?.ShowRewardIndication(data));
        Map<GenericProgressOutRewardIndicationComponentData>(data => RewardIndicationComponent?.HideRewardIndication(data));
        Map<GenericProgressEndCollectAllComponentData>(data => EndComponent?.ShowCollectAll(data));
        Map<GenericProgressEndComponentData>(data => EndComponent?.ShowContinue(data));
    }

    /// <summary>
    /// An empty list can be shown and plays nothing; only null cannot.
    /// </summary>
    public bool CanShowProgress(List<List<GenericProgressComponentData?>>? steps) => steps != null;

    /// <summary>A cancelled show stops between two steps.</summary>
    public async Task ShowProgress(List<List<GenericProgressComponentData?>>? steps, CancellationToken token)
    {
        foreach (var step in steps ?? [])
        {
            // Starts all entries before waiting, and OfType drops the nulls of those that had no
            // data, action or component. A step with none left finishes at once.
            await Task.WhenAll(step.Select(Play).OfType<Task>().ToList());
            // Checked after each step, the last included, so a token cancelled beforehand still
            // lets the first step play, and cancelling during the last one still throws.
            token.ThrowIfCancellationRequested();
        }
    }

    // By the exact type: a feature's own record must not be taken for the one that it derives from.
    private Task? Play(GenericProgressComponentData? data) => data == null ? null : _componentsActions.GetValueOrDefault(data.GetType())?.Invoke(data);

    /// <summary>
    /// Setting by index replaces an earlier entry, so Init may run again, as the multiplier bar
    /// does on each Show. The cast holds because Play looks up by the exact type.
    /// </summary>
    private void Map<T>(Func<T, Task?> play) where T : GenericProgressComponentData => _componentsActions[typeof(T)] = data => play((T)data);
}
