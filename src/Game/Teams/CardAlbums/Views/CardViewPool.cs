using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>Keeps card views for the album's pop-ups. A view that is lent belongs to its taker until it is returned.</summary>
public sealed class CardViewPool(ILogger logger)
{
    private const float LongestWait = 3;

    private readonly List<CardView> _pool = [];
    private Func<CardView> _cardPrefab = CardView.Build;
    private Slot? _poolParent;
    private Task? _filling;
    private int _fills;
    private int _initialAmount;
    private int _maxPoolSize;
    private int _currentPoolSize;
    private bool _initialized;

    private Slot PoolParent => _poolParent.Exists() ? _poolParent : _poolParent = new("CardsPool");

    /// <summary>Ends when the pictures are there. One that never comes holds nothing up for good.</summary>
    public static Task WaitForPictures(Task pictures)
    {
        pictures.Forget();
        return Task.WhenAny(pictures, Wait.UnscaledSeconds(LongestWait));
    }

    public void Initialize(Func<CardView> cardPrefab, int initialAmount, int maxPoolSize) =>
        (_cardPrefab, _initialAmount, _maxPoolSize, _initialized) = (cardPrefab, initialAmount, maxPoolSize, true);

    /// <summary>Makes the first views, one in each frame.</summary>
    public Task InitializePoolAsync() => _filling = Fill(++_fills);

    /// <summary>A hidden view below the parent; null when the pool may make no more.</summary>
    public CardView? Get(SceneObject parent)
    {
        if (_initialized && _pool.Count == 0 && _currentPoolSize == _maxPoolSize)
        {
            logger.Error("Max card view pool size already allocated!", CardsLiveOpConst.CardsLogsTag);
            return null;
        }

        var view = _pool.Count > 0 ? _pool[0] : Create();
        _pool.Remove(view);
        parent.Add(view.Element);
        (view.Element.Anchor, view.Element.Offset, view.Element.EulerAngles, view.Element.Scale) = (Side.Center, Vector2.Zero, Vector3.Zero, Vector3.One);
        return view;
    }

    public void Return(CardView? cardView)
    {
        if (!cardView.Exists())
            return;

        cardView.Hide();
        PoolParent.Add(cardView.Element);
        cardView.DeInitialize();
        _pool.Add(cardView);
    }

    /// <summary>Destroys the idle views, and stops a fill.</summary>
    public void ClearPool()
    {
        _fills++;
        _pool.ForEach(view => view.Element.Destroy());
        _pool.Clear();
    }

    /// <summary>Loads a set's cards into the views that are lent next.</summary>
    public async Task Warmup(SetViewData setData)
    {
        if (!_initialized)
        {
            logger.Error($"[{nameof(CardViewPool)}]Pool is asked to warmup before initialization!, can't perform warm up", CardsLiveOpConst.CardsLogsTag);
            return;
        }

        // A set can be tapped while the page still slides in.
        await (_filling ?? InitializePoolAsync());
        var cards = setData.CardsInOrder();
        while (_pool.Count < cards.Count)
            _pool.Add(Create());
        await Task.WhenAll(cards.Zip(_pool, (card, view) =>
            view.Initialize(card, setData.SetColor, showDuplicatesBadge: true, showMissingCardFrame: false, isClickable: true)).ToList());
    }

    private async Task Fill(int fill)
    {
        for (var made = 0; made < _initialAmount && _pool.Count < _maxPoolSize && fill == _fills; made++)
        {
            _pool.Add(Create());
            await Wait.NextFrame();
        }

        _currentPoolSize = _initialAmount;
    }

    private CardView Create()
    {
        var view = _cardPrefab();
        view.Hide();
        PoolParent.Add(view.Element);
        return view;
    }
}
