/*
 * Plays the effects of an interaction in three phases on all holders that have announced
 * themselves. StartInteraction waits for the opening phase and leaves the middle one running;
 * FinishInteraction gives that one limited time, plays the closing phase and destroys the effects.
 * The list of holders is shared by all phases and emptied at the end or when the expedition
 * closes.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Events.Expedition.World.Items;

/// <summary>Plays the effects around an item in step with the interaction.</summary>
public sealed class InteractionEffectController : IInteractionEffectController, IDisposable
{
    private readonly Subscriptions _subscriptions = new();
    private readonly List<ExpeditionInteractionEffectHolder> _expeditionInteractionEffectHolder = [];
    private readonly CancellationToken _cancellationToken;
    private readonly int _maxWaitTimeSeconds;
    private Task? _process;

    public InteractionEffectController(IGameShutdownCancellationTokenProvider shutdownTokenProvider, IConfigDefaultsService configDefaults)
    {
        _cancellationToken = shutdownTokenProvider.Token;
        _maxWaitTimeSeconds = configDefaults.GetClientDefault("max_interaction_effect_time_out", 5);
        _subscriptions
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionInteractionEffectHolder>>(), _expeditionInteractionEffectHolder.Add)
            .On<ExpeditionClosedSignal>(_expeditionInteractionEffectHolder.Clear);
    }

    public void Dispose() => _subscriptions.Dispose();

    public async Task StartInteraction()
    {
        await Play(effect => effect.InInteractionScenario);
        // Kept instead of awaited, so the caller can go on with the interaction while the effect
        // runs.
        _process = Play(effect => effect.ProcessInteractionScenario);
    }

    /// <summary>An effect that doesn't come to its end is not waited for any longer after a while.</summary>
    public async Task FinishInteraction()
    {
        if (_process is { } process)
        {
            // Taken out before the wait, so a second call doesn't wait for the same effect.
            _process = null;
            await Wait.UntilAtMost(_maxWaitTimeSeconds, () => process.IsCompleted, _cancellationToken);
            // Reached by an effect that is still running after the limit, 5 seconds by default, or
            // that failed or was cancelled.
            if (!process.IsCompletedSuccessfully)
                process.Forget("Expedition");
        }

        await Play(effect => effect.OutInteractionScenario);
        foreach (var effect in _expeditionInteractionEffectHolder.Where(effect => effect.Exists()))
            ExpeditionParticleTeardownHelper.ClearAndDestroy(effect.Owner);
        _expeditionInteractionEffectHolder.Clear();
    }

    /// <summary>
    /// The holders play side by side and the task ends with the slowest. Destroyed ones are
    /// skipped.
    /// </summary>
    private Task Play(Func<ExpeditionInteractionEffectHolder, ScenarioBase?> find) => Task.WhenAll(
        _expeditionInteractionEffectHolder.Where(effect => effect.Exists()).Select(effect => find(effect).ExecuteCommandsSafe()).ToList());
}
