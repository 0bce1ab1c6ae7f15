using Oravine.Game.Base.Configuration.Sticky;

namespace Oravine.Game.Base.Configuration.Steps;

/// <summary>How one feature takes its share of the configuration. Implementations are found by a scan and built by the container.</summary>
/// <remarks>
/// The steps of all features run in the order of their numbers. The first that fails ends its run, and the owners after
/// it keep what they had.
/// </remarks>
public interface IConfigurationSteps
{
    /// <summary>Before the login: the built-in and remote values, key by key.</summary>
    void AddKeys(KeySteps keys) { }

    /// <summary>Right after the login: what only the backend's document holds.</summary>
    void AddAdminOnly(SectionSteps sections) { }

    /// <summary>After the state was fetched: the merge of the remote values and the backend's document.</summary>
    void AddResolved(SectionSteps sections) { }

    /// <summary>Last: the events that stay the same for a player who is in them. None when there was no answer.</summary>
    void ApplySticky(StickyGameConfig? config) { }
}
