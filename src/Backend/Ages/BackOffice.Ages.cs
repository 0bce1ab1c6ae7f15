using Oravine.Backend.Ages;

namespace Oravine.Backend;

// The part of an age-verification service.
public sealed partial class BackOffice
{
    public void SetAgeVerificationPage(string? url) => Do((AgeStatuses ages) => ages.Page = url);

    public void DecideAge(string playerId, string status, string? ageCategory = null, string? method = null) =>
        Do((AgeStatuses ages) => ages.Decide(playerId, status, ageCategory, method));
}
