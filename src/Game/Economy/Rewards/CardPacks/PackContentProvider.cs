using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards.Claiming;

namespace Oravine.Game.Economy.Rewards.CardPacks;

/// <summary>Keeps the backend's latest draw at hand. A draw serves one pack, for the next depends on what that one brought.</summary>
public sealed class PackContentProvider(
    ICardsDataFetcherService fetcherService, ICardGenerationRequestMap<CardGenerationRequestPayload> requestMap, ILogger logger,
    IConfigDefaultsService configDefaultsService, IQueuedPackProvider queuedPacks) : IPackContentProvider, IService
{
    private const int DefaultMaxDelay = 3000;

    private readonly Subscriptions _subscriptions = new();
    private readonly Subscriptions _albumSubscriptions = new();
    private Dictionary<string, CardGenerationResponseCardsPayload> _packsMapping = [];
    private Task _lastRequest = Task.CompletedTask;
    private string? _currentGenerationUuid;
    private string? _outdatedGenerationUuid;
    private bool _isValid;
    private int _maxDelay = DefaultMaxDelay;

    public string? ActiveEventId { get; private set; }

    public Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<CardGenerationReceivedSignal>(), OnMappingReceived)
            .On<OnProfileFetchedSignal>(() => _maxDelay = configDefaultsService.GetClientDefault("seasonal_album_card_generation_max_delay", DefaultMaxDelay))
            .On(SignalBus.Get<CardsUpdateActiveEventSignal>(), OnActiveEventChanged);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _albumSubscriptions.Clear();
        return Task.CompletedTask;
    }

    public async Task<List<GenericRewardCardData>?> GetCardsOrNullAsync(string packId)
    {
        if (string.IsNullOrEmpty(ActiveEventId))
            return null;

        var (before, served) = (_lastRequest, new TaskCompletionSource());
        _lastRequest = served.Task;
        try
        {
            await before;
            return await GetPacksAsync(packId);
        }
        catch (OperationCanceledException)
        {
            return null;
        }
        catch (Exception e)
        {
            logger.Error($"Failed getting pack content for {packId}, exception: {e}", CardsInventoryConst.LogsTag);
            return null;
        }
        finally
        {
            served.SetResult();
        }
    }

    public string? GetCurrentGenerationUuid() => _currentGenerationUuid;

    public InventoryUpdatePayload? GetInventoryUpdatePayload(string packId) =>
        string.IsNullOrEmpty(packId) ? null : queuedPacks.PeekPack(packId)?.InventoryUpdatePayload;

    public bool IsWaiting(string packId) => !string.IsNullOrEmpty(ActiveEventId) && queuedPacks.PeekPack(packId) is not { PackId: null };

    public void DequeuePack(string packId)
    {
        if (!string.IsNullOrEmpty(packId))
            queuedPacks.DequeuePack(packId);
    }

    private async Task<List<GenericRewardCardData>?> GetPacksAsync(string packId)
    {
        if (!_isValid || !_packsMapping.ContainsKey(packId))
        {
            Log("Packs mapping is invalid, requesting new mapping");
            GeneratePackMapping();
        }

        if (!await Wait.UntilAtMost(_maxDelay / 1000.0, () => _isValid))
            return null;

        _isValid = false;
        return _packsMapping.GetValueOrDefault(packId)?.Cards?.ConvertAll(card => new GenericRewardCardData(card.CardId));
    }

    private void OnActiveEventChanged(string eventId)
    {
        // Another album's cards must not come out of this one's packs.
        _isValid &= eventId == ActiveEventId;
        ActiveEventId = eventId;
        _albumSubscriptions.Clear();
        _albumSubscriptions.On(SignalBus.Get<CardsInventoryUpdatedSignal>(), eventId, OnCardsAdded);
        GeneratePackMapping();
    }

    // Each pack may have been asked for twice, and the second answer would bring the next one the same cards.
    private void OnCardsAdded()
    {
        _outdatedGenerationUuid = _currentGenerationUuid;
        GeneratePackMapping();
    }

    private void GeneratePackMapping()
    {
        Log("Requesting new packs mapping");
        if (requestMap.MapCardsToEvents(ActiveEventId) is { } request)
            fetcherService.InvokeGenerateCards(request);
        else
            Log("Cannot request packs mapping, requestMap returned null");
    }

    private void OnMappingReceived(CardGenerationResponsePayload reply)
    {
        Log("New packs mapping received");
        var album = reply.Of(ActiveEventId);
        if (album?.PackUuid is { } uuid && uuid == _outdatedGenerationUuid)
            return;
        (_packsMapping, _isValid) = (album?.Packs ?? [], album != null);
        if (album != null)
            _currentGenerationUuid = album.PackUuid;
    }

    private void Log(string message) => logger.Info(message, CardsInventoryConst.LogsTag);
}
