using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.LiveOps.Progress.Steps;

/// <summary>Remembers for one view what it has not shown yet.</summary>
public interface IGenericProgressController
{
    /// <summary>The way from what the view showed last to the newest state; none before any state has come.</summary>
    GenericProgressViewData? GetViewData(bool firstAppearance, bool showFtue, bool isEnded);

    void Deinitialize();
}

/// <inheritdoc cref="IGenericProgressController"/>
public sealed class GenericProgressController : IGenericProgressController
{
    private readonly IGenericProgressConvertor _convertor;
    private readonly List<GenericProgressStateData> _states = [];
    private readonly Subscriptions _subscriptions = new();
    private int _lastIndexShown = -1;

    public GenericProgressController(string id, string viewType, IGenericProgressConvertor convertor)
    {
        _convertor = convertor;
        _subscriptions
            .On(SignalBus.Get<GenericProgressDataUpdatedSignal>(), state =>
            {
                if (state?.EventId == id)
                    _states.Add(state);
            })
            .On(SignalBus.Get<GenericProgressShownSignal>(), (shownId, shownType) =>
            {
                if (shownId == id && shownType == viewType)
                    ForgetShown();
            });
    }

    public GenericProgressViewData? GetViewData(bool firstAppearance, bool showFtue, bool isEnded)
    {
        _lastIndexShown = _states.Count - 1;
        return _convertor.ConvertorProgressDataToViewData(_states, firstAppearance, showFtue, isEnded);
    }

    public void Deinitialize()
    {
        _states.Clear();
        _subscriptions.Clear();
    }

    // What came while the view played stays for the next time.
    private void ForgetShown()
    {
        if (_lastIndexShown < 1 || _lastIndexShown >= _states.Count)
            return;
        _states.RemoveRange(0, _lastIndexShown);
        _lastIndexShown = 0;
    }
}

/// <summary>Makes the controllers of one track.</summary>
public sealed class GenericProgressControllerFactory(string id, GenericProgressConfig? config, IGenericProgressRewardsService rewardsService, ILogger logger)
{
    public const string LifeBased = "LifeBased";
    public const string LifeBasedPopup = "LifeBasedPopup";
    public const string LifeBasedPopupV2 = "LifeBasedPopupV2";

    /// <param name="convertorType">One of the above; every other makes the steps of a track without lives.</param>
    public GenericProgressController Create(string viewType, string? convertorType) => new(id, viewType, GetConvertor(convertorType));

    public IGenericProgressConvertor GetConvertor(string? convertorType) => convertorType switch
    {
        LifeBasedPopupV2 => new LifeBasedConvertor(id, config, rewardsService, logger),
        LifeBased => Convertor<LifeBasedIncreasedConvertor, LifeBasedDecreasedConvertor, LifeBasedUnchangedConvertor>(),
        LifeBasedPopup => Convertor<LifeBasedIncreasedPopupConvertor, LifeBasedDecreasedPopupConvertor, LifeBasedUnchangedConvertor>(),
        _ => Convertor<GenericProgressIncreasedConvertor, GenericProgressDecreasedConvertor, GenericProgressUnchangedConvertor>(),
    };

    private GenericProgressConvertor<TIncreased, TDecreased, TUnchanged> Convertor<TIncreased, TDecreased, TUnchanged>()
        where TIncreased : GenericProgressConvertorBase
        where TDecreased : GenericProgressConvertorBase
        where TUnchanged : GenericProgressConvertorBase => new(id, config, rewardsService, logger);
}
