using Oravine.Game.Base.Network.Environments;

namespace Oravine.Game.Home.Consent;

/// <summary>The addresses of the maker's pages, without a slash at the end; empty ones hide their buttons.</summary>
public sealed record WebPages
{
    public required string Site { get => BackendHost.Fill(field) ?? ""; init; }

    public required string Support { get => BackendHost.Fill(field) ?? ""; init; }

    /// <summary>The form that the support desk opens for a new request.</summary>
    public string SupportFormId { get; init; } = "1";

    /// <summary>The form's field for the kind of request.</summary>
    public string SupportFieldId { get; init; } = "1";
}
