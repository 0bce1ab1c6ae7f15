/*
 * Turns the super boosters of the data model into a record and back, and merges the records of two
 * profiles. The model is keyed by the booster's name, and so is the record.
 */
using Oravine.Game.Base.Configuration.States;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.Boosters.SuperBooster.States;

/// <summary>The record of the domain "superBooster".</summary>
public sealed class SuperBoosterStateData : State
{
    /// <summary>
    /// Null when a record brings no boosters; Deserialize then changes nothing.
    /// </summary>
    public Dictionary<string, SuperBooster>? SuperBoosters;
}

/// <summary>What travels of one super booster.</summary>
public sealed record SuperBooster(int LevelWinStreak, int LevelsToActivate, bool Unlocked, Dictionary<string, bool>? TutorialStates);

/// <summary>Carries the super boosters. One that a fetched record names begins anew with what only this device knew; the others stay.</summary>
public sealed class SuperBoosterState(ILogger logger) : StateServiceBase<SuperBoosterStateData>(logger, typeof(SuperBoosterModel))
{
    public override string Domain => "superBooster";

    public override bool IsMigratedFromLegacy => false;

    /// <summary>
    /// Empties the dictionary and keeps the model object, so that whoever holds the model sees it
    /// empty.
    /// </summary>
    public override void Forget(IDataModelProvider provider) => provider.Get<SuperBoosterModel>().SuperBoosterByName.Clear();

    /// <summary>
    /// The tutorial states are copied into a new dictionary, so later changes in the model don't
    /// reach a record already made. Missing states become an empty dictionary.
    /// </summary>
    protected override SuperBoosterStateData SerializeInternal(IDataModelProvider provider) => new()
    {
        SuperBoosters = provider.Get<SuperBoosterModel>().SuperBoosterByName.ToDictionary(
            entry => entry.Key,
            entry => new SuperBooster(entry.Value.LevelWinStreak, entry.Value.LevelsToActivate, entry.Value.Unlocked, new(entry.Value.TutorialStates ?? []))),
    };

    /// <summary>
    /// Each named booster gets a new model object instead of changed fields, so code must look it
    /// up by name again rather than hold on to the old one.
    /// </summary>
    protected override void Deserialize(SuperBoosterStateData record, IDataModelProvider provider)
    {
        var boosters = provider.Get<SuperBoosterModel>().SuperBoosterByName;
        foreach (var (name, booster) in record.SuperBoosters ?? [])
        {
            boosters[name] = new()
            {
                LevelWinStreak = booster.LevelWinStreak,
                LevelsToActivate = booster.LevelsToActivate,
                Unlocked = booster.Unlocked,
                TutorialStates = booster.TutorialStates ?? [],
            };
        }
    }

    /// <summary>
    /// Takes the better of both sides for each booster, except that LevelsToActivate stays the
    /// account's. An account with 2 wins of 5, locked, and a guest with 4 of 3, unlocked, give 4
    /// wins of 5, unlocked.
    /// </summary>
    protected override void Raise(SuperBoosterStateData account, SuperBoosterStateData guest) =>
        account.SuperBoosters = Belongings.Raise(account.SuperBoosters, guest.SuperBoosters, (own, other) => own with
        {
            LevelWinStreak = Math.Max(own.LevelWinStreak, other.LevelWinStreak),
            Unlocked = own.Unlocked || other.Unlocked,
            TutorialStates = Belongings.Raise(own.TutorialStates, other.TutorialStates),
        });
}

[RootInstaller]
public sealed class SuperBoosterStateInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<SuperBoosterState>().AsInterfaces();
}
