/*
 * Works out which fog banks still cover the loaded chapter and lifts them as interactions are
 * passed. Each chapter holder that arrives rebuilds the spawn lookup, then the list of active fog,
 * then the hidden flag of the spawns. The queries by interaction search only the active list, so
 * PrepareSpawnsToReveal and GetFogDependencyInteraction have to run before
 * RemoveFogByInteractionId takes the same fog off it. The non-linear controller adds fog that an
 * interaction names, a forced removal and the navigation obstacles that belong to the active fog.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.World.Walking;

namespace Oravine.Game.Events.Expedition.World.Fog;

/// <summary>Knows which fog still lies over the chapter, what is under it, and lifts it.</summary>
public abstract class ExpeditionFogController(
    IExpeditionInfoModel expeditionInfoModel, IExpeditionNavigationModel expeditionNavigationModel, IExpeditionAnalyticsProvider expeditionAnalyticsProvider)
    : IExpeditionFogController, IExpeditionScopedService
{
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Holds only spawns for which the model knows an interaction. A spawn missing here counts as
    /// not passed and is skipped when hidden spawns are looked up.
    /// </summary>
    private readonly Dictionary<InteractionItemSpawnHolder, InteractionInfo> _spawnToInteractionIdMap = [];
    private IReadOnlyDictionary<string, InteractionItemSpawnHolder> _spawnHolders = new Dictionary<string, InteractionItemSpawnHolder>();

    public bool IsAnyFogHolderActive => ActiveFogHolders.Count > 0;

    /// <summary>In the order of the chapter.</summary>
    protected List<ExpeditionFogHolder> ActiveFogHolders { get; } = [];

    /// <summary>
    /// When true, loading a chapter lifts the fog that has at least one reveal spawn, whether or
    /// not its interaction was passed.
    /// </summary>
    protected virtual bool ForceFogRemoval => false;

    public Task InitializeAsync()
    {
        // Cleared first, so that initialising twice does not leave two handlers on the same
        // signal.
        _subscriptions.Clear();
        _subscriptions.On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionChapterHolder>>(), OnChapterHolderUpdated);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        // Goes through the virtual method with an empty list instead of clearing the list
        // directly, so the navigation model hears that no fog is left and a subclass drops what it
        // keeps per fog.
        UpdateActiveFogHolders([]);
        _spawnToInteractionIdMap.Clear();
        _spawnHolders = new Dictionary<string, InteractionItemSpawnHolder>();
        return Task.CompletedTask;
    }

    /// <summary>
    /// Changes only the hidden flag of the spawns; the fog stays on the active list until
    /// RemoveFogByInteractionId. The set reports a spawn under two lifted banks once.
    /// </summary>
    public IReadOnlyCollection<string> PrepareSpawnsToReveal(string interactionId)
    {
        HashSet<string> revealed = [];
        foreach (var (spawn, info) in FindHidden(interactionId))
        {
            spawn.SetAsHiddenByFog(false);
            revealed.Add(info.SpawnId);
        }

        return revealed;
    }

    public IReadOnlyCollection<string> GetFogDependencyInteraction(string interactionId) =>
        FindHidden(interactionId).Select(hidden => hidden.Info.IdInfo.InteractionId).ToHashSet();

    public async Task RemoveFogByInteractionId(string interactionId)
    {
        // This is a list of its own, not ActiveFogHolders, so the loop can take fog off the active
        // list while it runs.
        var lifted = GetFogHolders(interactionId);
        if (lifted.Count == 0)
            return;

        foreach (var fog in lifted)
        {
            // Taken off before the scenario is awaited, so a call that comes in during the
            // animation does not find this bank again.
            ActiveFogHolders.Remove(fog);
            if (fog.Exists() && fog.FogRemovalScenario.Exists())
            {
                await fog.FogRemovalScenario.ExecuteCommands();
                expeditionAnalyticsProvider.TrackAnimationShown("fog_removed");
            }

            // Comes after the await, because switching the object off earlier would cut the
            // scenario short. Fog without a scenario gets here directly.
            fog.RemoveImmediately();
            expeditionAnalyticsProvider.TrackFogRemoved(fog.FogName, interactionId, "interaction");
            SignalBus.Get<ExpeditionFogRemovedSignal>().Invoke();
        }

        // Told once, after the last bank is gone; until then the navigation model keeps its
        // earlier state. When nothing was lifted, the early return leaves it alone too.
        expeditionNavigationModel.ChangeFogActiveState(IsAnyFogHolderActive);
    }

    protected abstract IReadOnlyDictionary<string, InteractionItemSpawnHolder> GetSpawnHoldersDictionary(ExpeditionChapterHolder chapterHolder);

    /// <summary>The fog that an interaction lifts.</summary>
    protected virtual List<ExpeditionFogHolder> GetFogHolders(string interactionId) =>
        expeditionInfoModel.GetInteractionInfo(interactionId) is { } info && _spawnHolders.TryGetValue(info.SpawnId, out var spawn)
            ? ActiveFogHolders.FindAll(fog => fog.RevealSpawns.Contains(spawn))
            : [];

    /// <summary>
    /// Sorts the chapter's fog into banks that stay and banks switched off at once without their
    /// scenario. It relies on _spawnToInteractionIdMap being filled already, since that decides
    /// which spawns count as passed.
    /// </summary>
    protected virtual void UpdateActiveFogHolders(IReadOnlyList<ExpeditionFogHolder?> fogHolders)
    {
        ActiveFogHolders.Clear();
        foreach (var fog in fogHolders)
        {
            if (!fog.Exists())
                continue;
            // One passed reveal spawn is enough: with A passed and B not, the fog goes. Fog
            // without reveal spawns stays in both modes.
            if (ForceFogRemoval ? fog.RevealSpawns.Count == 0 : !fog.RevealSpawns.Any(IsPassedSpawnHolder))
            {
                ActiveFogHolders.Add(fog);
                continue;
            }

            fog.RemoveImmediately();
            // Under forced removal the first reveal spawn stands for the passed one. It may be
            // null or have no interaction, and then the fog is lifted without being tracked.
            var passed = ForceFogRemoval ? fog.RevealSpawns[0] : fog.RevealSpawns.First(IsPassedSpawnHolder);
            if (passed != null && _spawnToInteractionIdMap.TryGetValue(passed, out var info))
                expeditionAnalyticsProvider.TrackFogRemoved(fog.FogName, info.IdInfo.InteractionId, "expedition_loading");
        }

        expeditionNavigationModel.ChangeFogActiveState(IsAnyFogHolderActive);
    }

    /// <summary>
    /// The order matters: the map is built from the new spawn holders, the active fog is judged by
    /// that map, and the hidden flags are read from the active fog.
    /// </summary>
    private void OnChapterHolderUpdated(ExpeditionChapterHolder holder)
    {
        _spawnHolders = GetSpawnHoldersDictionary(holder);
        _spawnToInteractionIdMap.Clear();
        foreach (var (id, spawn) in _spawnHolders)
        {
            if (expeditionInfoModel.GetInteractionInfoBySpawnId(id) is { } info)
                _spawnToInteractionIdMap[spawn] = info;
        }

        // Also for a chapter without any, which would keep that of the last one.
        UpdateActiveFogHolders(holder.FogHolders);
        // Sets the flag both ways, so a spawn whose fog was lifted while loading is shown again.
        foreach (var spawn in _spawnHolders.Values)
            spawn.SetAsHiddenByFog(ActiveFogHolders.Exists(fog => fog.HiddenSpawns.Contains(spawn)));
    }

    private bool IsPassedSpawnHolder(InteractionItemSpawnHolder? spawn) =>
        spawn != null && _spawnToInteractionIdMap.TryGetValue(spawn, out var info) && expeditionInfoModel.IsPassedInteraction(info.IdInfo.InteractionId);

    /// <summary>
    /// Runs lazily, as the caller enumerates it. A spawn under two of the lifted banks comes out
    /// twice, which is why the callers gather the results in sets.
    /// </summary>
    private IEnumerable<(InteractionItemSpawnHolder Spawn, InteractionInfo Info)> FindHidden(string interactionId)
    {
        foreach (var spawn in GetFogHolders(interactionId).SelectMany(fog => fog.HiddenSpawns))
        {
            if (spawn.Exists() && _spawnToInteractionIdMap.TryGetValue(spawn, out var info))
                yield return (spawn, info);
        }
    }
}

public sealed class NonLinearExpeditionFogController(
    INonLinearExpeditionInfoModel expeditionInfoModel, IExpeditionNavigationModel expeditionNavigationModel,
    IExpeditionAnalyticsProvider expeditionAnalyticsProvider, INonLinearExpeditionCheatsManager cheatsManager)
    : ExpeditionFogController(expeditionInfoModel, expeditionNavigationModel, expeditionAnalyticsProvider), INonLinearExpeditionFogController
{
    /// <summary>
    /// Rebuilt whenever the active list is. Fog lifted later keeps its entry, but
    /// SetAvailableBlocksEnabled starts from the active list and so does not reach it.
    /// </summary>
    private readonly Dictionary<ExpeditionFogHolder, NavMeshObstacleHelper> _navMeshObstacleHelper = [];

    protected override bool ForceFogRemoval => cheatsManager.IsForcedFogRemoval;

    /// <summary>
    /// Works on whole banks: one hidden spawn among those given is enough to switch the blocks of
    /// that fog's helper.
    /// </summary>
    public void SetAvailableBlocksEnabled(IReadOnlyCollection<IInteractionItemSpawnHolder> spawnHolders, bool enabled)
    {
        foreach (var fog in ActiveFogHolders)
        {
            if (fog.HiddenSpawns.Any(spawn => spawn != null && spawnHolders.Contains(spawn)) && _navMeshObstacleHelper.TryGetValue(fog, out var obstacles))
                obstacles.SetAvailableBlocksEnabled(enabled);
        }
    }

    protected override IReadOnlyDictionary<string, InteractionItemSpawnHolder> GetSpawnHoldersDictionary(ExpeditionChapterHolder chapterHolder) =>
        chapterHolder.NonLinearSpawnHolders.ToDictionary(entry => entry.Key, entry => (InteractionItemSpawnHolder)entry.Value);

    /// <summary>An interaction can also name the fog that it lifts.</summary>
    protected override List<ExpeditionFogHolder> GetFogHolders(string interactionId)
    {
        var found = base.GetFogHolders(interactionId);
        if (ActiveFogHolders.Count == 0 || expeditionInfoModel.GetInteractionDataById(interactionId) is not { } data)
            return found;

        var names = NonLinearInteractionClientOptionsHelper.TryGetFogNamesList(data);
        // Except keeps a bank found through its reveal spawn from being listed twice: with "a"
        // found and the names "a" and "b", the result holds each once. Unnamed fog is left out of
        // the match.
        return [.. found, .. ActiveFogHolders.Except(found).Where(fog => fog.FogName != "" && names.Contains(fog.FogName))];
    }

    protected override void UpdateActiveFogHolders(IReadOnlyList<ExpeditionFogHolder?> fogHolders)
    {
        // The base call has to come first, because it refills the active list that the helpers are
        // then made from.
        base.UpdateActiveFogHolders(fogHolders);
        _navMeshObstacleHelper.Clear();
        foreach (var fog in ActiveFogHolders)
            _navMeshObstacleHelper[fog] = new(fog.Owner);
    }
}
