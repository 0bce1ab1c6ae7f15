/*
 * Turns the raw texts that the attribution SDK calls back with into saved campaign data,
 * invitation tokens and signals. Conversion data go through ReadConversion, which saves them if
 * tracking is authorized and the client configuration asks for them, then runs the callback that
 * ends the wait in AppsFlyerService. Tokens from conversions and from app-open links meet in
 * PassOnInvitation; onDeepLinking keeps and signals a whole link. AppsFlyerService sets the
 * authorization and the callback before it starts the SDK, since ReadConversion reads both.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Economy.Ads.Attribution;

/// <summary>Hears the attribution service: keeps where the player came from, and passes invitations on. No text can make it fail.</summary>
public sealed class AppsFlyerCallbacksProcessor(IAttributionSdk sdk) : Component, IAttributionCallbacks, IAppsFlyerDeepLinkProvider
{
    private const string Tag = AppsFlyerService.Tag;
    private const string TokenKey = "deep_link_sub1";
    private const string FirstLaunchKey = "is_first_launch";
    private const string StatusKey = "af_status";

    private ILogger _logger = null!;
    private IAppsFlyerAttributionProvider _attributionProvider = null!;
    private Lazy<ConfigurationService> _configuration = null!;
    /// <summary>
    /// Null while nobody waits for the data, which is why it is invoked with a null check.
    /// </summary>
    private Action? _onAttributionDataReceived;

    /// <summary>
    /// Starts as true; AppsFlyerService.Initialize lowers it when the player has refused. It stops
    /// the saving of campaign data, not the passing on of invitations.
    /// </summary>
    public bool IsTrackingAuthorized { get; set; } = true;

    public string? LastInviteToken { get; private set; }

    public DeepLinkEventsArgs? LastDeepLinkEventsArgs { get; private set; }

    [Inject]
    public void Construct(ILogger logger, IAppsFlyerAttributionProvider attributionProvider, Lazy<ConfigurationService> configurationService) =>
        (_logger, _attributionProvider, _configuration) = (logger, attributionProvider, configurationService);

    public void SetAttributionDataReceivedCallback(Action? callback) => _onAttributionDataReceived = callback;

    public void onConversionDataSuccess(string? conversionData)
    {
        sdk.Log(nameof(onConversionDataSuccess), conversionData);
        try
        {
            ReadConversion(CallbackTexts.ToDictionary(conversionData));
        }
        catch (Exception e)
        {
            LogFailure(nameof(onConversionDataSuccess), conversionData, e);
        }
    }

    public void onAppOpenAttribution(string? attributionData)
    {
        try
        {
            // The link is JSON inside JSON, so it takes two readings:
            // {"deepLink":"{\"deep_link_sub1\":\"abc\"}"} gives the inner text first and then the
            // token abc. An absent link or token ends quietly.
            var link = CallbackTexts.ToDictionary(attributionData)?.GetValueOrDefault("deepLink");
            if (CallbackTexts.ToDictionary(link?.ToString())?.GetValueOrDefault(TokenKey) is string token)
                PassOnInvitation(token);
        }
        catch (Exception e)
        {
            LogFailure(nameof(onAppOpenAttribution), attributionData, e);
        }
    }

    public void onDeepLinking(string? response)
    {
        sdk.Log("AppsFlyerCallbacksProcessor.onDeepLinking", response);
        // Read turns malformed JSON into the status Error, so listeners are signalled then too and
        // must look at Status. The link is stored first, so a listener that reads the property
        // gets this one.
        LastDeepLinkEventsArgs = DeepLinkEventsArgs.Read(response);
        SignalBus.Get<AppsFlyerDeeplinkReceivedSignal>().Invoke(LastDeepLinkEventsArgs);
    }

    public void onConversionDataFail(string? error) => sdk.Log(nameof(onConversionDataFail), error);

    public void onAppOpenAttributionFailure(string? error) => sdk.Log(nameof(onAppOpenAttributionFailure), error);

    public void didFinishValidateReceipt(string? result) => sdk.Log(nameof(didFinishValidateReceipt), result);

    public void didFinishValidateReceiptWithError(string? error) => sdk.Log(nameof(didFinishValidateReceiptWithError), error);

    private void ReadConversion(Dictionary<string, object?>? fields)
    {
        // Only a JSON boolean true counts; a missing field or the text "true" gives false.
        var isFirstLaunch = fields?.GetValueOrDefault(FirstLaunchKey) is true;
        if (IsTrackingAuthorized && _configuration.Value.ClientConfigData is { SendAppsFlyerParametersToBe: true })
        {
            if (fields == null)
            {
                // An empty text leads here. The callback is not run, so a waiting caller goes on
                // to its timeout.
                _logger.Warning("CallbackStringToDictionary returned null", Tag);
                return;
            }

            _attributionProvider.SaveAttributionData(TextOf(StatusKey), TextOf("media_source"), TextOf("campaign"), TextOf("campaign_id"), isFirstLaunch);
            // Runs after the saving, so whoever stops waiting finds the data in the provider.
            _onAttributionDataReceived?.Invoke();
        }

        // This stands outside the authorization check, so an invitation works without tracking.
        // Later launches are left out, or the same token would be signalled again. A true
        // isFirstLaunch proves that fields is not null.
        if (isFirstLaunch && TextOf(StatusKey).Contains("Non-organic") && fields!.GetValueOrDefault(TokenKey) is string token)
            PassOnInvitation(token);

        // A missing or null field becomes an empty text. Call it only where fields is known not to
        // be null.
        string TextOf(string key) => $"{fields!.GetValueOrDefault(key)}";
    }

    private void PassOnInvitation(string token)
    {
        LastInviteToken = token;
        SignalBus.Get<AppsFlyerConversionDeeplinkReceivedSignal>().Invoke(token);
    }

    // The token may stand anywhere in a broken text, and the parser's message quotes it.
    private void LogFailure(string callback, string? text, Exception failure) => _logger.Error(
        $"AppsFlyerCallbacksProcessor.{callback} Parse:({text?.Length ?? 0} characters) issue: {(failure is JsonException ? failure.GetType().Name : failure)}", Tag);
}
