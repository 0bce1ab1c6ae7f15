using Oravine.Game.Base.Kits.Metrics;

namespace Oravine.Game.Base.Analytics.Metrics;

/// <summary>Writes dimensions in which the player's ids are replaced by the names of those ids.</summary>
public readonly struct SecureMetricWrapper(IMetric metric, OrderedDictionary<string, string?> secrets)
{
    public SecureMetricWrapper Write(string dimension, string? value)
    {
        foreach (var (mask, secret) in secrets)
        {
            if (!string.IsNullOrEmpty(secret))
                value = value?.Replace(secret, mask, StringComparison.Ordinal);
        }

        // The text of an error may quote a request with its token.
        metric.Write(dimension, value == null ? null : Secrets.Hide(value));
        return this;
    }
}
