namespace Oravine.Backend.Accounts;

/// <summary>A feature that keeps something for players, which goes over when a guest signs in to the account of another one.</summary>
internal interface IGuestListener : IService
{
    /// <summary>The guest had no account, and is not heard of again.</summary>
    void OnSignedIn(string guestId, string playerId);
}
