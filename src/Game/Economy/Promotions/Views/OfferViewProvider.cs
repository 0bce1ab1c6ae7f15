using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Pools;

namespace Oravine.Game.Economy.Promotions.Views;

public sealed record PromotionOffersPoolData(int DisplayType, Func<BasePromotionOfferView>? ViewPrefab, SceneObject Parent)
    : DisplayTypeViewProviderData<BasePromotionOfferView>(DisplayType, ViewPrefab, Parent);

/// <summary>Hands out the views of a pop-up's offers by their display type, from a pool that lives as long as the pop-up.</summary>
public sealed class OfferViewProvider(params IReadOnlyList<PromotionOffersPoolData> offersPoolData) : Component
{
    public const string OffersPoolIdFormat = "OffersPool_{0}";

    private IObjectPool _objectPoolService = null!;
    private ILogger _logger = null!;
    private ObjectPoolContext<BasePromotionOfferView>? _objectPool;
    private string _eventId = "";

    private string PoolId => string.Format(OffersPoolIdFormat, _eventId);

    [Inject]
    public void Inject(IObjectPool objectPoolService, ILogger logger) => (_objectPoolService, _logger) = (objectPoolService, logger);

    /// <param name="displayTypeCounts">The types that will be asked for, and how many of each are made ahead.</param>
    public void Initialize(string eventId, Dictionary<int, int>? displayTypeCounts)
    {
        if (displayTypeCounts == null || offersPoolData.Count == 0)
        {
            _logger.Error($"{(displayTypeCounts == null ? "DisplayTypeCounts cannot be null" : "OffersPoolData cannot be null or empty")}. ID: {eventId}", PromotionUtilities.LogTag);
            return;
        }

        _eventId = eventId;
        _objectPool = _objectPoolService.Register(GetConfiguration(displayTypeCounts));
    }

    /// <param name="parent">The display type's own place unless it is given.</param>
    public BasePromotionOfferView GetView(int displayType, SceneObject? parent = null)
    {
        var view = _objectPool?.Get($"{displayType}") ?? throw new InvalidOperationException($"There is no view of display type {displayType}, ID: {_eventId}");
        (parent ?? RecordOf(displayType).Parent).Add(view.Owner);
        view.Owner.Scale = Vector3.One;
        return view;
    }

    public void ReleaseView(BasePromotionOfferView view) => _objectPool?.Return(view);

    protected override void OnDestroy()
    {
        if (_objectPool != null)
            _objectPoolService.Remove(PoolId);
        _objectPool = null;
    }

    private PromotionOffersPoolData RecordOf(int displayType) => offersPoolData.FirstOrDefault(record => record.DisplayType == displayType)
        ?? throw new InvalidOperationException($"No pool data found for display type: {displayType}, ID: {_eventId}");

    private ObjectPoolConfiguration<BasePromotionOfferView> GetConfiguration(Dictionary<int, int> displayData) => new()
    {
        Id = PoolId, UseInjection = true, ActivateOnGet = true, PoolIsWarmOnStart = true, WorldPositionStays = false,
        PoolElements = [.. displayData.Select(type => new ObjectPoolElement<BasePromotionOfferView> { Template = TemplateOf(type.Key), InitialAmount = type.Value })],
    };

    private PoolTemplate<BasePromotionOfferView> TemplateOf(int displayType) => new(
        $"{displayType}", RecordOf(displayType).ViewPrefab ?? throw new InvalidOperationException($"View Prefab is null for display type: {displayType}, ID: {_eventId}"));
}
