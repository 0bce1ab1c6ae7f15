/*
 * Reads the server time from a response's headers and hands it to the server clock through the
 * main thread dispatcher.
 */
using System.Globalization;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.Foundation;

/// <summary>Sets the game's server clock by the time that comes with the backend's answers.</summary>
public sealed class TimeHeaderHandler(ILogger logger, IMainThreadDispatcher mainThread) : IResponseHeaderHandler
{
    private const string HeaderName = "x-server-time";

    public void ProcessHeaders(IReadOnlyDictionary<string, string> headers)
    {
        // An answer without the header leaves the clock as it is and logs nothing.
        if (!headers.TryGetValue(HeaderName, out var value))
            return;

        // Only whole numbers pass: "120" updates the clock, "12.5" or an empty value is logged.
        if (long.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var seconds))
            mainThread.Dispatch(() => ServerClock.Current.OnServerTimeUpdated(seconds));
        else
            logger.Error($"x-server-time header was present in the response, but it was in an incorrect format. Value received: {value}");
    }
}
