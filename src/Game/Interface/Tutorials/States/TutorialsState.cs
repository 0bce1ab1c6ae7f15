/*
 * Carries tutorial progress between the player's TutorialsData and the record of its domain.
 * SerializeInternal copies the model out, Deserialize builds the model's dictionary anew from a
 * record, and Raise merges a guest's record into the account's.
 */
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Interface.Tutorials.States;

/// <summary>The record of the domain "tutorials".</summary>
public sealed class TutorialsStateData : State
{
    public Dictionary<string, TutorialData>? Tutorials;
}

/// <summary>What travels of one feature's tutorial.</summary>
public sealed record TutorialData(bool SeenFtue, Dictionary<string, bool>? Meta);

/// <summary>Carries which tutorials the player has seen. A fetched record replaces them all.</summary>
public sealed class TutorialsState(ILogger logger) : StateServiceBase<TutorialsStateData>(logger, typeof(TutorialsData))
{
    public override string Domain => "tutorials";

    public override bool IsMigratedFromLegacy => false;

    /// <summary>
    /// An entry without a value is written as not seen with an empty Meta, so Deserialize finds a
    /// Meta in each entry written here. Meta is copied, which keeps later changes of the model out
    /// of the record.
    /// </summary>
    protected override TutorialsStateData SerializeInternal(IDataModelProvider provider) => new()
    {
        Tutorials = provider.Get<TutorialsData>().Tutorials.ToDictionary(
            entry => entry.Key, entry => new TutorialData(entry.Value?.SeenFtue ?? false, new(entry.Value?.Meta ?? []))),
    };

    /// <summary>
    /// The lambda names its return type because TutorialData alone means the record above, not the
    /// model's type.
    /// </summary>
    protected override void Deserialize(TutorialsStateData record, IDataModelProvider provider) =>
        provider.Get<TutorialsData>().Tutorials = Required(record.Tutorials).ToDictionary(
            entry => entry.Key, Tutorials.TutorialData? (entry) => new(entry.Value.SeenFtue, Required(entry.Value.Meta)));

    /// <summary>
    /// Seen on either side counts as seen: false in the account and true in the guest gives true.
    /// </summary>
    protected override void Raise(TutorialsStateData account, TutorialsStateData guest) => account.Tutorials = Belongings.Raise(
        account.Tutorials, guest.Tutorials, (own, other) => new(own.SeenFtue || other.SeenFtue, Belongings.Raise(own.Meta, other.Meta)));
}

[RootInstaller]
public sealed class TutorialsStateInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<TutorialsState>().AsInterfaces();
}
