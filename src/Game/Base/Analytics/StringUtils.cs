using System.Security.Cryptography;
using System.Text;

namespace Oravine.Game.Base.Analytics;

/// <summary>Names that analytics give to things which have none.</summary>
public static class StringUtils
{
    /// <summary>The id of one run of an event; the same for every player.</summary>
    public static string GenerateEventId(string eventName, DateTime startTime, DateTime endTime)
    {
        var hash = SHA256.HashData(Encoding.UTF8.GetBytes(FormattableString.Invariant($"{eventName}_{startTime}_{endTime}")));
        return $"{eventName}_{startTime:O}_{Convert.ToHexStringLower(hash)}";
    }
}
