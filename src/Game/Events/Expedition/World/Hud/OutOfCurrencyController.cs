/*
 * Announces by signals that the expedition's currency is short, and decides when an interaction
 * deserves it. An automatic request goes through the interaction's type and the rule found for
 * that type in the event options; explicit and global requests go straight to
 * ShowOutOfCurrencyPromotion. Entering the expedition attaches the currency handler and reads the
 * toggle that selects the automatic test, and the start of closing detaches the handler again. The
 * rule provider builds its answers from nested defaults, with the global rule at the bottom.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Currencies;
using Oravine.Game.Events.Expedition.Ftue;
using Oravine.Game.Events.Expedition.Host;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;

namespace Oravine.Game.Events.Expedition.World.Hud;

/// <summary>Tells the game that the expedition's currency has run out. What is offered then is decided elsewhere.</summary>
public abstract class OutOfCurrencyController : IOutOfCurrencyController, IDisposable
{
    private readonly IExpeditionInventoryModel _expeditionInventoryModel;
    private readonly IGenericCurrencyService _currencyService;
    private readonly IExpeditionAnalyticsProvider _expeditionAnalytics;
    private readonly IOutOfCurrencyRuleProvider _outOfCurrencyRuleProvider;
    private readonly IInfoBarController _infoBarController;
    private readonly IExpeditionFtueController _ftueController;
    private readonly Subscriptions _subscriptions = new();

    protected OutOfCurrencyController(
        IExpeditionInventoryModel expeditionInventoryModel, IGenericCurrencyService currencyService, IExpeditionAnalyticsProvider expeditionAnalytics,
        IOutOfCurrencyRuleProvider outOfCurrencyRuleProvider, IInfoBarController infoBarController, IExpeditionFtueController ftueController)
    {
        (_expeditionInventoryModel, _currencyService, _expeditionAnalytics) = (expeditionInventoryModel, currencyService, expeditionAnalytics);
        (_outOfCurrencyRuleProvider, _infoBarController, _ftueController) = (outOfCurrencyRuleProvider, infoBarController, ftueController);
        // OnExpeditionEnter is virtual, so the signal reaches a subclass's override. That runs
        // when the signal comes, not during construction.
        _subscriptions.On<ExpeditionEnterSignal>(OnExpeditionEnter).On<ExpeditionBeginCloseSignal>(OnBeginClose);
    }

    public void Dispose()
    {
        _subscriptions.Dispose();
        GC.SuppressFinalize(this);
    }

    public abstract Task ShowAutoOutOfCurrencyForInteraction(string interactionId);

    public Task ShowGlobalOutOfCurrency() => ShowOutOfCurrencyPromotion(_outOfCurrencyRuleProvider.GlobalOutOfCurrencyRuleName);

    /// <param name="interactionId">For the whole game it is the rule's name.</param>
    protected Task<bool> ShowOutOfCurrencyPromotion(string interactionId)
    {
        // This signal goes out on every call, while the trigger below waits until the FTUE step is
        // completed. The result is true in both cases and says nothing about what the player was
        // offered.
        SignalBus.Get<OutOfExpeditionCurrencySignal>().Invoke(interactionId);
        if (_ftueController.IsFtueOOECStepCompleted())
            SignalBus.Get<OutOfExpeditionCurrencyTriggerSignal>().Invoke();
        return Task.FromResult(true);
    }

    /// <summary>
    /// OnBeginClose takes the same handler off again. An override must call this one, or the info
    /// bar stops following collected currency.
    /// </summary>
    protected virtual void OnExpeditionEnter() => _currencyService.CurrencyCollected += OnCurrencyCollected;

    private void OnBeginClose()
    {
        _expeditionAnalytics.StopInterceptingPromotionEvents();
        _currencyService.CurrencyCollected -= OnCurrencyCollected;
    }

    private void OnCurrencyCollected(string currencySubType)
    {
        // Other currencies come through the same event and must not refresh this bar.
        if (currencySubType == _expeditionInventoryModel.GenericCurrencyId)
            _infoBarController.UpdateEventCurrencyAmount();
    }
}

public sealed class NonLinearOutOfCurrencyController(
    INonLinearExpeditionInventoryManager inventoryManager, IExpeditionEventModel eventModel, INonLinearExpeditionInfoModel infoModel,
    IExpeditionInventoryModel expeditionInventoryModel, IGenericCurrencyService currencyService, IExpeditionAnalyticsProvider expeditionAnalytics,
    INonLinearOutOfCurrencyRuleProvider ruleProvider, IInfoBarController infoBarController, IExpeditionFtueController ftueController)
    : OutOfCurrencyController(expeditionInventoryModel, currencyService, expeditionAnalytics, ruleProvider, infoBarController, ftueController),
      INonLinearOutOfCurrencyController
{
    /// <summary>The rule by which nothing is announced.</summary>
    private const string WITHOUT_OOC = "without_ooc";

    private const string Upgradable = "upgradable";

    /// <summary>
    /// Stays false until the expedition is entered, so before that the test by affordable
    /// interactions applies.
    /// </summary>
    private bool _showPromotionForNextInteraction;

    public override Task ShowAutoOutOfCurrencyForInteraction(string interactionId)
    {
        var type = infoModel.GetInteractionDataById(interactionId)?.Type;
        // With the toggle on, the type alone decides and the amount of currency isn't looked at.
        // With it off, any known type will do, but only when no available interaction can be paid
        // for. An unknown interaction has a null type and fails both tests, which is why the type
        // can be passed on as non-null below.
        var isCalledFor = _showPromotionForNextInteraction
            ? type is InteractionTypes.Obstacle or Upgradable
            : type != null && !inventoryManager.IsEnoughCurrencyForAnyAvailableInteraction;
        var rule = isCalledFor ? ruleProvider.GetOutOfCurrencyRuleForInteraction(type!, null) : "";
        // The rule only decides whether to announce. What is sent on is the interaction's id, not
        // the rule's name.
        return rule is "" or WITHOUT_OOC ? Task.CompletedTask : ShowOutOfCurrencyPromotion(interactionId);
    }

    /// <summary>
    /// An explicit request skips the tests of type, currency and rule that the automatic one makes.
    /// </summary>
    public Task<bool> ShowOutOfCurrencyForInteraction(string interactionId) => ShowOutOfCurrencyPromotion(interactionId);

    protected override void OnExpeditionEnter()
    {
        base.OnExpeditionEnter();
        // Read again on each entry, with true as the default, so a new event's options take effect
        // without a new controller.
        _showPromotionForNextInteraction =
            eventModel.GetToggleFromEventOptions(ExpeditionToggles.EventClientOptions.SUPPORT_OOC_FOR_NEXT_INTERACTION_ACTIVE, true);
    }
}

public interface IOutOfCurrencyRuleProvider
{
    string GlobalOutOfCurrencyRuleName { get; }
}

public interface INonLinearOutOfCurrencyRuleProvider : IOutOfCurrencyRuleProvider
{
    /// <summary>A rule of the currency counts before one of the interaction's type, and that before the global one.</summary>
    string GetOutOfCurrencyRuleForInteraction(string interactionType, string? currencyName);
}

public sealed class NonLinearOutOfCurrencyRuleProvider(IExpeditionEventModel eventModel) : INonLinearOutOfCurrencyRuleProvider
{
    private const string GLOBAL_OUT_OF_CURRENCY_CLIENT_OPTION_VALUE = "out_of_expedition_currency";

    public string GlobalOutOfCurrencyRuleName =>
        eventModel.GetValueFromEventOptions(ExpeditionToggles.EventClientOptions.GLOBAL_OUT_OF_CURRENCY_RULE_NAME, GLOBAL_OUT_OF_CURRENCY_CLIENT_OPTION_VALUE);

    public string GetOutOfCurrencyRuleForInteraction(string interactionType, string? currencyName)
    {
        // Each result is the default of the next search. If only the type has a rule, a currency
        // without one still gets the type's rule; with a null or empty currency name the second
        // search is left out.
        var rule = Find(interactionType, GlobalOutOfCurrencyRuleName);
        return string.IsNullOrEmpty(currencyName) ? rule : Find(currencyName, rule);
    }

    /// <summary>
    /// The name takes the place of {0} in the option's key, so types and currencies share one
    /// pattern of keys.
    /// </summary>
    private string Find(string name, string defaultRule) =>
        eventModel.GetValueFromEventOptions(ExpeditionToggles.EventClientOptions.CUSTOM_OUT_OF_CURRENCY_RULE_NAME.Replace("{0}", name), defaultRule);
}

public static class ExpeditionModelExtension
{
    /// <summary>
    /// An exact amount is enough: 5 against a cost of 5 is not out of currency, 4 is.
    /// </summary>
    public static bool IsOutOfCurrency(this IExpeditionInventoryModel expeditionInventoryModel, long interactionCost) =>
        expeditionInventoryModel.CurrencyAmount < interactionCost;
}
