using Oravine.Game.Base.Analytics;
using Oravine.Game.Home.Startup;

namespace Oravine.Game.Base.Network;

/// <summary>
/// Tells why a request failed for good. A refused token restarts the game, which then logs in anew; a device token that
/// the backend no longer knows is forgotten first, so that the next start registers the device again.
/// </summary>
public sealed class EngineWebRequestExceptionHandler(AuthenticationHeaderProvider authentication, IMetricsReporter metrics)
{
    private const int Unauthorized = 401;
    private const string RestartReason = "Token Unauthorized";

    private bool _isRestarting;

    /// <summary>Reports the failure; the caller throws the result.</summary>
    public BackendCommunicationException HandleException(WebReply reply, Guid requestId)
    {
        var failure = new WebRequestException(reply);
        if (reply.Code == Unauthorized)
        {
            Restart(reply.Request);
            return Fail("Authentication problem", "Authentication problem");
        }

        return failure.Message.Contains("timeout", StringComparison.Ordinal) || failure.Message.Contains("Timeout", StringComparison.Ordinal)
            ? Fail("enforced timeout", BackendCommunicationException.TimeoutDetails)
            : Fail(failure.Message, reply.Text);

        BackendCommunicationException Fail(string reason, string details)
        {
            HttpMetrics.SendFailure(metrics, reply.Code, reply.Request.Address, reason);
            return new BackendCommunicationException(reply.Code, failure, details, requestId);
        }
    }

    // One restart mends all requests that were refused. None mends the refusal of a token that is only just made, or of
    // none at all: the game would start over for ever.
    private void Restart(WebRequest request)
    {
        if (!AuthenticationHeaderProvider.HasToken(request.Headers))
            return;

        if (AuthenticationHeaderProvider.IsLogin(request.Address))
        {
            Preferences.Current.Delete(LoginConst.DeviceTokenKey);
            Preferences.Current.Flush();
            if (authentication.IsDeviceTokenNew)
                return;
        }

        if (_isRestarting)
            return;

        _isRestarting = true;
        new RestartGameCommand(RestartReason).Execute();
    }
}
