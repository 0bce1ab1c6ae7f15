using System.Globalization;
using Oravine.Backend;

namespace Oravine.App;

/// <summary>
/// How this program starts a backend. The variable ORAVINE_BACKEND_TIME sets its clock to a date (UTC), from which it
/// runs on.
/// </summary>
internal static class BackendSetup
{
    private const string TimeVariable = "ORAVINE_BACKEND_TIME";

    /// <exception cref="StartException">The variable isn't a date.</exception>
    public static BackendOptions Options(string dataRoot) => new(Path.Combine(dataRoot, "Backend"), ContentFolder.File("backend")) { Time = FindTime() };

    private static TimeProvider FindTime()
    {
        if (Environment.GetEnvironmentVariable(TimeVariable) is not { Length: > 0 } text)
            return TimeProvider.System;

        return DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var date)
            ? new ShiftedTime(date - TimeProvider.System.GetUtcNow())
            : throw new StartException($"{TimeVariable} must be a date such as 2027-03-01 or 2027-03-01T18:30");
    }

    private sealed class ShiftedTime(TimeSpan shift) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + shift;
    }
}
