using System.Globalization;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Analytics.Conversion;

/// <summary>The two calls to the backend. Nobody waits for them, and no failure reaches the caller.</summary>
public interface IConversionRemoteService
{
    void GetAndSetConversionValue(ConversionParameters conversionParameters);

    void ConvertCurrency(string currency, double rev, Action<double> response);
}

/// <summary>Makes the calls. The conversion value is asked for only on a platform that takes one.</summary>
public sealed class ConversionRemoteService(
    ILogger logger, IUserInfo userInfo, IBackendConfiguration backend, HttpProxyFactory proxies, VLMAnalytics front,
    IGameShutdownCancellationTokenProvider shutdown) : IConversionRemoteService
{
    private readonly HttpProxy _proxy = proxies.Create();

    public void GetAndSetConversionValue(ConversionParameters conversionParameters)
    {
        if (DeviceUtils.IsIos145())
            UpdateConversionValue(conversionParameters).Forget(ErrorTags.Analytics);
    }

    public void ConvertCurrency(string currency, double rev, Action<double> response) => Convert(currency, rev, response).Forget(ErrorTags.Analytics);

    public Task<GetConversionValueHttpResponse> GetConversionValue(GetConversionValueHttpRequest request) =>
        Post<GetConversionValueHttpResponse>(nameof(GetConversionValue), $"api/v1/users/{userInfo.UserId}/attribution/calculate-conversion-value", request);

    public Task<ConvertCurrencyHttpResponse> ConvertCurrency(ConvertCurrencyHttpRequest request) =>
        Post<ConvertCurrencyHttpResponse>(nameof(ConvertCurrency), $"api/v1/users/{userInfo.UserId}/exchange/convert", request);

    public Uri GetUri(FormattableString path) => backend.Address(path);

    private async Task UpdateConversionValue(ConversionParameters totals)
    {
        var value = (await GetConversionValue(new(new AppInfo(), front.UserData, totals))).Value;
        if (value < 0)
        {
            VLMLog.Log("Conversion Value requested returned below 0 which means no-op");
            return;
        }

        VLMLog.Log($"Updating Conversion Value to {value}");
        DeviceUtils.UpdateConversionValue(value);
    }

    private async Task Convert(string currency, double rev, Action<double> response)
    {
        var end = shutdown.Token;
        var amount = rev.ToString(CultureInfo.InvariantCulture);
        VLMLog.Log($"Converting currency from {currency} to USD rev: ${amount}");
        var converted = (await ConvertCurrency(new(currency, amount))).ConvertedRevenue;
        VLMLog.Log($"Converted: {converted}");
        if (!end.IsCancellationRequested && double.TryParse(converted, NumberStyles.Any, CultureInfo.InvariantCulture, out var dollars) && double.IsFinite(dollars))
            response(dollars);
    }

    private async Task<T> Post<T>(string name, FormattableString path, object request) where T : ConversionHttpResponse, new()
    {
        try
        {
            var response = await _proxy.Post<T>(GetUri(path), request) ?? new();
            (response.IsSuccessful, response.ErrorType) = (true, ErrorType.Empty);
            logger.Info($"{name} response is valid.");
            return response;
        }
        catch (BackendCommunicationException failure)
        {
            HttpMigrationUtilities.GetErrorTypeAndMessage(failure.Details, out var type, out var message);
            logger.Info($"{name} response's not valid - {message}.");
            return new() { ErrorType = type, ErrorInfo = message };
        }
    }
}
