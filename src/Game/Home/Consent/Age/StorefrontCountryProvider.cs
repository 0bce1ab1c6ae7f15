/*
 * Asks the platform for the store country, waits at most ten seconds, and turns a time-out or an
 * exception into null.
 */
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Consent.Age;

/// <summary>Finds the country of the store account; every failure is "none".</summary>
public sealed class StorefrontCountryProvider(IAgePlatform platform)
{
    private const double TimeoutSeconds = 10;

    public async Task<string?> GetCountryCodeAsync()
    {
        try
        {
            var query = platform.GetStorefrontCountry();
            // Awaiting the finished query again yields its value, or rethrows its failure into the
            // catch below.
            if (await query.EndsWithin(TimeoutSeconds))
                return await query;
            CoreLogger.LogError("[StorefrontCountry] getBillingConfigAsync timed out");
        }
        catch (Exception e)
        {
            CoreLogger.LogError($"[StorefrontCountry] Android billing error: {e.Message}");
        }

        return null;
    }
}
