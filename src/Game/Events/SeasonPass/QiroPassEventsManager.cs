using Oravine.Game.Base.Network;
using Oravine.Game.Events.SeasonPass.Assets;
using Oravine.Game.Events.SeasonPass.Balance;

namespace Oravine.Game.Events.SeasonPass;

/// <inheritdoc cref="IQiroPassEventsManager"/>
public sealed class QiroPassEventsManager(IQiroPassBalanceDataProvider balance, ITimeProvider time) : IQiroPassEventsManager
{
    private List<QiroPassEventsData> _activeEvents = [];

    public bool IsEligibleForPurchase => PurchasableEvents.Any();

    // What an ended pass would bring ends with it.
    private IEnumerable<QiroPassEventsData> PurchasableEvents => _activeEvents.Where(pass =>
        balance.TryGetPurchased(pass.QiroPassLiveOpData.EventId, out var purchased) && !purchased && !pass.QiroPassLiveOpData.IsEventEnded(time));

    public void RegisterEvent(QiroPassLiveOpData data, QiroPassAssets assets)
    {
        if (GetLiveOpDataForEventId(data.EventId) != null)
            return;
        _activeEvents.Add(new(data, CreateAdvertisingAssets(data, assets)));
        Sort();
    }

    public void UpdateEvent(QiroPassLiveOpData data)
    {
        var index = _activeEvents.FindIndex(pass => pass.QiroPassLiveOpData.EventId == data.EventId);
        if (index < 0)
            return;
        _activeEvents[index] = _activeEvents[index] with { QiroPassLiveOpData = data };
        Sort();
    }

    public void UnregisterEvent(string id) => _activeEvents.RemoveAll(pass => pass.QiroPassLiveOpData.EventId == id);

    public QiroPassLiveOpData? GetMostPriorityEventData() => _activeEvents.FirstOrDefault()?.QiroPassLiveOpData;

    public QiroPassBannerAssets? GetAssetsForMostPriorityEvent() => _activeEvents.FirstOrDefault()?.QiroPassBannerAssets;

    public QiroPassLiveOpData? GetMostPriorityPurchasableEventData() => PurchasableEvents.FirstOrDefault()?.QiroPassLiveOpData;

    public QiroPassBannerAssets? GetAssetsForPurchasableMostPriorityEvent() => PurchasableEvents.FirstOrDefault()?.QiroPassBannerAssets;

    public QiroPassLiveOpData? GetLiveOpDataForEventId(string id) => _activeEvents.Find(pass => pass.QiroPassLiveOpData.EventId == id)?.QiroPassLiveOpData;

    public List<QiroPassEventsData> GetAllEvents() => [.. _activeEvents];

    private static QiroPassBannerAssets CreateAdvertisingAssets(QiroPassLiveOpData data, QiroPassAssets assets)
    {
        (string Perk, Sprite? Picture)[] inOrder =
        [
            (QiroPassLiveOpConst.DailyPuzzleTicketPerk, assets.DailyPuzzleTicketPerk),
            (QiroPassLiveOpConst.GoldenAvatarPerk, assets.GoldenAvatarPerk),
            (QiroPassLiveOpConst.UpgradeLivesPerk, assets.UpgradeLivesPerk),
        ];
        var granted = data.Settings?.Perks ?? [];
        var pictures = new OrderedDictionary<string, Sprite>();
        foreach (var (perk, picture) in inOrder)
        {
            if (picture != null && granted.Contains(perk))
                pictures.Add(perk, picture);
        }

        return new(data.EventId, assets.AysBanner, assets.OldStoreBanner, assets.NewStoreBanner, pictures, assets.DailyTicketPuzzleForAysPerk);
    }

    // Passes of one priority keep their order.
    private void Sort() => _activeEvents = [.. _activeEvents.OrderBy(pass => pass.QiroPassLiveOpData.Priority)];
}
