using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Expedition.Reports;

namespace Oravine.Game.Events.Expedition.WorldMap;

/// <summary>The islands of the expedition, and its grand prize. When a chapter was completed, it leads to the next one.</summary>
public sealed class WorldMapView : Component
{
    private WorldMapModel _worldMapModel = null!;
    private IExpeditionLogger _logger = null!;
    private IAssetManager _assetManager = null!;
    private Func<Task>? _preAnimationCallback;
    private bool _isIntroMode;
    private bool _isExpeditionComplete;

    public required ChaptersScrollerView WorldMapScroll { get; init; }

    /// <summary>Takes the taps beside the islands.</summary>
    public Element? WorldMapScrollLayout { get; init; }

    public SceneObject? GrandPrizeRoot { get; init; }

    public RewardsHolderViewBase? GrandPrize { get; init; }

    public void Initialize(WorldMapModel worldMapModel, IExpeditionLogger logger, IAssetManager assetManager, bool isIntroMode, bool isExpeditionComplete)
    {
        (_worldMapModel, _logger, _assetManager) = (worldMapModel, logger, assetManager);
        (_isIntroMode, _isExpeditionComplete) = (isIntroMode, isExpeditionComplete);
    }

    /// <param name="callback">Called when the map stands and before it moves.</param>
    public void SetPreAnimationCallback(Func<Task>? callback) => _preAnimationCallback = callback;

    /// <param name="chapterMapTemplates">The islands by the ids of their chapters.</param>
    public async Task AssembleWorldMap(IReadOnlyDictionary<string, IAsset> chapterMapTemplates)
    {
        if (_isExpeditionComplete)
            GrandPrizeRoot?.Active = false;
        if (_worldMapModel.GrandPrize is { Count: > 0 } prize)
            GrandPrize?.SetRewards(new(prize));

        WorldMapScroll.SetScrollingEnabled(!_isIntroMode);
        WorldMapScroll.Initialize(AssembleChapters(chapterMapTemplates), _isIntroMode ? 0 : _worldMapModel.CurrentChapterIndex, _logger, _assetManager);
        if (_isIntroMode)
            await LeadToCurrentChapter();
    }

    private async Task LeadToCurrentChapter()
    {
        WorldMapScroll.ScrollTo(0);
        var callback = _preAnimationCallback;
        _preAnimationCallback = null;
        if (callback != null)
            await callback();

        var isThere = new TaskCompletionSource();
        WorldMapScroll.SmoothScrollTo(_worldMapModel.CurrentChapterIndex, onDone: isThere.SetResult);
        await isThere.Task;
        await WorldMapScroll.ApplyIntroCurrentState(_worldMapModel.CurrentChapterIndex);
        WorldMapScrollLayout?.Tappable = true;
    }

    private List<ChapterMapEntry> AssembleChapters(IReadOnlyDictionary<string, IAsset> templates) =>
        [.. _worldMapModel.ChapterMapModels.Select(chapter => new ChapterMapEntry(templates.GetValueOrDefault(chapter.Id!), chapter))];
}

/// <param name="Template">None for a chapter that nobody can draw: its place stays empty.</param>
public sealed record ChapterMapEntry(IAsset? Template, ChapterMapModel Model);
