/*
 * Works out which interactions of the current chapter glow and why, and lights the matching items.
 * Items may be queued before InitController has run: they wait, and are handled once the table is
 * filled, while later ones are handled at once. DeInitController empties the table, so that new
 * items wait again for the next chapter's.
 */
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Glow;

public sealed class ExpeditionGlowController(IExpeditionConfigService configService, IExpeditionMediatorController mediator, IExpeditionDataProvider dataProvider)
    : IExpeditionGlowController
{
    private readonly Dictionary<string, GlowType> _glowInteractions = [];
    private readonly Queue<ExpeditionItemStateHolder> _waiting = [];
    private bool _chapterGlowsLoaded;

    public void InitController()
    {
        if (configService.DisableGlow)
            return;

        // The first reason to glow counts.
        _glowInteractions.Clear();
        // Achievements are added first, then keys, then obstacle costs. As TryAdd keeps an
        // existing entry, an item that a mission asks for and that also holds the key glows as
        // Achievements.
        if (dataProvider.GetChapterAchievementsInstanceId(dataProvider.CurrentChapterId) is { Length: > 0 } id && mediator.ChapterAchData(id) is { } achievements)
        {
            foreach (var mission in achievements.MissionProgress.Values)
                Add(dataProvider.GetInteractionsWithAssetKey(mission.AssetName), GlowType.Achievements);
        }

        Add(dataProvider.GetKeyInteractionIdForCurrentChapter(), GlowType.Key);
        Add(dataProvider.GetActivityObstacleCostIds(), GlowType.ActivityObstacle);
        // Set only when the table is complete, since from here on items are looked up without
        // waiting.
        _chapterGlowsLoaded = true;
        while (_waiting.TryDequeue(out var holder))
            Apply(holder);
    }

    public void DeInitController()
    {
        _glowInteractions.Clear();
        _chapterGlowsLoaded = false;
    }

    public void QueueInitGlowForInteraction(ExpeditionItemStateHolder holder)
    {
        if (_chapterGlowsLoaded)
            Apply(holder);
        else if (!configService.DisableGlow)
            _waiting.Enqueue(holder);
    }

    private void Add(List<string> interactionIds, GlowType type) => interactionIds.ForEach(id => _glowInteractions.TryAdd(id, type));

    private void Apply(ExpeditionItemStateHolder holder)
    {
        // An item may have gone while it waited, so its existence is checked before anything is
        // read from it.
        if (holder.Exists() && holder.InteractionId is { } id && _glowInteractions.TryGetValue(id, out var type))
            holder.Owner.GetBelow<GlowInteractionController>(inactive: true)?.ApplyGlowEffect(type);
    }
}
