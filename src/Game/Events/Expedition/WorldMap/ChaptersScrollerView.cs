using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Events.Expedition.Reports;

namespace Oravine.Game.Events.Expedition.WorldMap;

/// <summary>How the chapters lie in their list.</summary>
public sealed record ChaptersScrollingParams
{
    /// <summary>The first chapter lies at the bottom.</summary>
    public bool BottomToTop { get; init; } = true;

    /// <summary>Empty places before and after the chapters.</summary>
    public int Padding { get; init; }

    public float PlaceLength { get; init; } = 600;

    /// <summary>That of an empty place.</summary>
    public float PaddingLength { get; init; } = 600;

    /// <summary>Where in the window a chapter stops, from 0 at its start to 1 at its end.</summary>
    public float NormalizedOffsetFromViewportStart { get; init; }

    /// <summary>Which point of the chapter stops there.</summary>
    public float NormalizedPositionOfItemPivotToUse { get; init; }

    /// <summary>In seconds.</summary>
    public float ScrollDuration { get; init; } = 0.9f;
}

/// <summary>The list of the islands. Only those in view exist.</summary>
public sealed class ChaptersScrollerView : Component
{
    private readonly ChaptersScrollingParams _parameters;
    private List<ChapterMapEntry> _chapters = [];
    private IExpeditionLogger _logger = null!;
    private IAssetManager _assetManager = null!;

    public ChaptersScrollerView(ChaptersScrollingParams parameters)
    {
        _parameters = parameters;
        List = new(MakePlace, ShowChapter, name: "Chapters") { Spacing = 0, LengthOf = LengthOf, Inset = default };
        List.RowRecycled += (place, _) => HolderOn(place).Clear();
        List.Add(this);
    }

    public RecyclingList List { get; }

    private int PlaceCount => _chapters.Count + 2 * _parameters.Padding;

    /// <param name="chapters">In the order of the road.</param>
    /// <param name="currentChapterIndex">The chapter with which the list begins.</param>
    public void Initialize(List<ChapterMapEntry> chapters, int currentChapterIndex, IExpeditionLogger logger, IAssetManager assetManager)
    {
        (_chapters, _logger, _assetManager) = (chapters, logger, assetManager);
        AssignGravity();
        List.Show(PlaceCount);
        ScrollTo(currentChapterIndex);
    }

    public void SetScrollingEnabled(bool enabled) => List.Enabled = enabled;

    public void ScrollTo(int chapterIndex) => List.JumpTo(
        PlaceOf(chapterIndex), _parameters.NormalizedOffsetFromViewportStart, _parameters.NormalizedPositionOfItemPivotToUse);

    /// <param name="onDone">Called once, also when the list has no way to go or goes away itself.</param>
    public void SmoothScrollTo(int chapterIndex, Action onDone) => ScrollSmoothly(chapterIndex, onDone).Forget();

    /// <summary>Unlocks the chapter's island as soon as it stands.</summary>
    public async Task ApplyIntroCurrentState(int chapterIndex)
    {
        if (List.RowAt(PlaceOf(chapterIndex))?.Get<ChapterMapHolder>() is { } holder && await holder.Build is { } island && island.Exists())
            await island.ApplyIntroCurrentState();
    }

    /// <summary>The chapter's place in the list.</summary>
    public int PlaceOf(int chapterIndex) => (_parameters.BottomToTop ? _chapters.Count - 1 - chapterIndex : chapterIndex) + _parameters.Padding;

    private async Task ScrollSmoothly(int chapterIndex, Action onDone)
    {
        try
        {
            await List.ScrollTo(
                PlaceOf(chapterIndex), _parameters.ScrollDuration, _parameters.NormalizedOffsetFromViewportStart, _parameters.NormalizedPositionOfItemPivotToUse).Finished();
        }
        catch (Exception failure)
        {
            _logger.LogError($"World map smoothScrollTo failed. ItemIndex: {chapterIndex}. {failure.Message}");
        }
        finally
        {
            onDone();
        }
    }

    /// <summary>A short road lies at the end of the window, a lone island in its middle.</summary>
    private void AssignGravity()
    {
        var free = MathF.Max(0, List.ParentRect.Height - Enumerable.Range(0, PlaceCount).Sum(LengthOf));
        List.Inset = _chapters.Count == 1 ? new(0, 0, free / 2, free / 2) : new(0, 0, free, 0);
    }

    private float LengthOf(int place) =>
        place < _parameters.Padding || place >= _chapters.Count + _parameters.Padding ? _parameters.PaddingLength : _parameters.PlaceLength;

    private Slot MakePlace()
    {
        var place = new Slot("Place") { AnchorMin = Side.BottomLeft, AnchorMax = Side.BottomRight, Size = new(0, _parameters.PlaceLength) };
        place.Add(new ChapterMapHolder());
        return place;
    }

    private void ShowChapter(Element place, int index)
    {
        index -= _parameters.Padding;
        if (_parameters.BottomToTop)
            index = _chapters.Count - 1 - index;
        if (index >= 0 && index < _chapters.Count)
            HolderOn(place).Show(_chapters[index], _logger, _assetManager);
    }

    private static ChapterMapHolder HolderOn(Element place) => place.Get<ChapterMapHolder>()!;
}

/// <summary>One place of the list, with the island that stands there.</summary>
public sealed class ChapterMapHolder : Component
{
    private CancellationTokenSource? _pending;
    private SceneObject? _island;
    private IAssetManager? _assetManager;

    /// <summary>Ends when the island stands; none when there is nothing to stand there.</summary>
    public Task<ChapterMapView?> Build { get; private set; } = Task.FromResult<ChapterMapView?>(null);

    public void Show(ChapterMapEntry chapter, IExpeditionLogger logger, IAssetManager assetManager)
    {
        Clear();
        _assetManager = assetManager;
        _pending = new();
        Build = BuildIsland(chapter, logger, assetManager, _pending.Token);
        Build.Forget();
    }

    /// <summary>Takes the island away, also one that is still on its way.</summary>
    public void Clear()
    {
        _pending?.Cancel();
        _pending = null;
        _assetManager?.Release(_island);
        _island = null;
        Build = Task.FromResult<ChapterMapView?>(null);
    }

    protected override void OnDestroy() => _pending?.Cancel();

    private async Task<ChapterMapView?> BuildIsland(ChapterMapEntry chapter, IExpeditionLogger logger, IAssetManager assetManager, CancellationToken token)
    {
        if (chapter.Template == null)
            return null;
        var load = await assetManager.InstantiateAsync(chapter.Template, new(nameof(ChaptersScrollerView)), Owner, token);
        if (load.Result is not { } built)
            return null;

        _island = built;
        if (built.GetBelow<ChapterMapView>() is not { } view)
        {
            logger.LogError($"ChapterMapView not found in {built.Name}");
            return null;
        }

        view.Initialize(chapter.Model, logger);
        await view.SetupChapterState();
        return view;
    }
}
