/*
 * Plays a reward animation at a world position. PlayAsync picks a variant by the number of
 * rewards, builds its scene, gives each slot one reward and then awaits the scenario. Each play
 * owns its scene and clears it away whether it ends, fails or is cancelled. Plays may overlap:
 * _plays holds the cancellation source of each running one, through which Cancel ends them, also
 * on disable.
 */
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Events.MergeGames.Bingo.Views;

/// <summary>Shows at a cell what it has won. Each number of rewards has a scene of its own, made anew for each play.</summary>
public sealed class BingoRewardAnimationsView : Component
{
    private readonly HashSet<CancellationTokenSource> _plays = [];
    private Container _container = null!;

    /// <summary>The first one is for one reward.</summary>
    public required IReadOnlyList<Func<BingoRewardAnimation>?> Variants { get; init; }

    [Inject]
    public void Inject(Container container) => _container = container;

    public async Task PlayAsync(Vector3 position, GenericRewardsData? rewards, CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        var count = rewards?.Rewards?.Count ?? 0;
        if (count == 0)
            return;
        // Three rewards take Variants[2], whose scene must have three slots; a missing variant
        // leaves null, which fails the count check too.
        var scene = Variants.ElementAtOrDefault(count - 1)?.Invoke();
        if (scene?.Slots.Count != count)
        {
            scene?.Root.Destroy();
            throw new InvalidOperationException($"Bingo reward animation variant is missing for {count} rewards.");
        }

        using var play = CancellationTokenSource.CreateLinkedTokenSource(token, DestroyToken);
        _plays.Add(play);
        try
        {
            _container.InjectTree(scene.Root);
            Owner.Add(scene.Root);
            (scene.Root.WorldPosition, scene.Root.Active) = (position, true);
            await Task.WhenAll(scene.Slots.Select((slot, index) => slot.SetRewardsAsync(new([rewards!.Rewards[index]]), play.Token)));
            // Slots that finish despite a cancellation must not let the scenario start.
            play.Token.ThrowIfCancellationRequested();
            await scene.Scenario.ExecuteCommandsSafe().WaitAsync(play.Token);
        }
        catch
        {
            // WaitAsync gives up only the waiting, so the scenario itself has to be stopped here.
            scene.Scenario.CancelExecutionSafe();
            throw;
        }
        finally
        {
            _plays.Remove(play);
            if (scene.Root.Exists())
            {
                foreach (var slot in scene.Slots)
                    slot.SetRewards(null);
                scene.Root.Active = false;
                scene.Root.Destroy();
            }
        }
    }

    public void Cancel()
    {
        // Goes over a copy, because cancelling can run a play's finally at once, and that removes
        // it from the set.
        foreach (var play in _plays.ToList())
            play.Cancel();
    }

    protected override void OnDisable() => Cancel();
}

/// <param name="Slots">One for each reward.</param>
public sealed record BingoRewardAnimation(Element Root, ScenarioBase Scenario, IReadOnlyList<RewardsHolderView> Slots);
