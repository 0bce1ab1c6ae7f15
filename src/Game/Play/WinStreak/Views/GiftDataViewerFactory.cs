/*
 * Keeps one pool of viewers for each gift key. Get takes a viewer from its key's pool, building
 * that pool on first use, and notes the key in _lent. Return, called by hand or by the viewer's
 * RecycleEnded, uses that note to find the way back. Enable has to come before the first Get, and
 * Disable drops pools and notes together.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Economy.Rewards.Viewers;
using Oravine.Game.Events.StreakQuest;
using ChestType = Oravine.Game.Base.Common.ChestType;

namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>Lends gift viewers to the views of the streak, and takes them back for the next reward.</summary>
public sealed class GiftDataViewerFactory
{
    private readonly Dictionary<GiftDataViewer, GiftDataKey> _lent = [];
    private Dictionary<GiftDataKey, Pool<GiftDataViewer>>? _pools;

    /// <summary>
    /// Keeps pools that exist already, so it can be called before every drawing.
    /// </summary>
    public void Enable() => _pools ??= [];

    public void Disable()
    {
        _pools = null;
        _lent.Clear();
    }

    public GiftDataViewer Get(GiftDataKey key)
    {
        var pools = _pools ?? throw new InvalidOperationException("The factory of gift viewers is not enabled");
        if (!pools.TryGetValue(key, out var pool))
            pools[key] = pool = new(new GiftDataViewerGenerator(TemplateOf(key)), initialSize: 1);
        var viewer = pool.Get();
        _lent[viewer] = key;
        viewer.Activate();
        // Return takes this off again; otherwise a viewer lent twice would call it twice.
        viewer.RecycleEnded += Return;
        return viewer;
    }

    /// <param name="colorfulChestType">0 red, 1 purple, 2 blue.</param>
    public GiftDataViewer GetWithColorfulChestType(int colorfulChestType)
    {
        var kind = ChestUtil.ConvertColorfulChestTypeToChestType((ColorfulChestType)colorfulChestType);
        return Get(new(GiftType.GiftBox, (int)kind));
    }

    /// <summary>
    /// A viewer without a note, because it is back already or the factory was disabled meanwhile,
    /// is only hidden and joins no pool.
    /// </summary>
    public void Return(GiftDataViewer viewer)
    {
        viewer.Deactivate();
        viewer.RecycleEnded -= Return;
        if (_lent.Remove(viewer, out var key))
            _pools?[key].Return(viewer);
    }

    private static Func<GiftDataViewer> TemplateOf(GiftDataKey key)
    {
        // The colourful chests share one viewer and differ by art number: CoinChestRed itself
        // gives 0 + 1 = 1.
        if (key is { giftType: GiftType.GiftBox, type: >= (int)ChestType.CoinChestRed })
            return () => new GiftDataViewerColorfulChest { Image = { Art = ChestAnimationView.ArtOf(key.type - (int)ChestType.CoinChestRed + 1) } };
        // A gift that this version doesn't know looks like a gift box.
        return PrefabContainerManager.GetGiftDataViewerPrefabByGiftDataKey(GiftLook.Keys.Contains(key) ? key : new(GiftType.GiftBox, 0));
    }
}

/// <summary>Makes hidden viewers from one template.</summary>
public sealed class GiftDataViewerGenerator(Func<GiftDataViewer> giftDataViewerTemplate) : IGenerator<GiftDataViewer>
{
    public GiftDataViewer Generate()
    {
        var viewer = giftDataViewerTemplate();
        viewer.Deactivate();
        return viewer;
    }
}
