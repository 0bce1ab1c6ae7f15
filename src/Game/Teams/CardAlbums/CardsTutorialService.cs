/*
 * Stores one-time flags for card albums in the shared tutorials model, so this service has no
 * state to keep in step. Callers read a flag before showing or granting something and set it
 * afterwards; reading never sets it. First-time tutorials use the model's own state, and the other
 * flags are metadata found by an id and a constant key.
 */
using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>Remembers what the player has been told and given once: for a kind of album, or for one event.</summary>
public interface ICardsTutorialService
{
    bool IsFtueShown(string featureName);

    void SetFtueShown(string featureName, bool value);

    bool IsFeatureUnlockPopupShown(string featureName);

    void SetFeatureUnlockPopupShown(string featureName, bool value);

    bool IsSeasonalPackGranted(string eventId);

    void SetSeasonalPackGranted(string eventId, bool value);

    bool IsEventStartPopupShown(string eventId);

    void SetEventStartPopupShown(string eventId, bool value);
}

public sealed class CardsTutorialService(TutorialsDataModel tutorials) : ICardsTutorialService
{
    public bool IsFtueShown(string featureName) => tutorials.IsSeenFtue(featureName);

    public void SetFtueShown(string featureName, bool value) => tutorials.SetFtueState(featureName, value);

    /// <summary>
    /// The last argument is the default, so a feature with no record counts as not yet shown.
    /// </summary>
    public bool IsFeatureUnlockPopupShown(string featureName) => tutorials.GetMetaData(featureName, CardsLiveOpConst.UnlockPopupKey, false);

    public void SetFeatureUnlockPopupShown(string featureName, bool value) => tutorials.SetMetaData(featureName, CardsLiveOpConst.UnlockPopupKey, value);

    /// <summary>
    /// The event id is part of the lookup, so a grant in one event leaves the flag of another
    /// unset.
    /// </summary>
    public bool IsSeasonalPackGranted(string eventId) => tutorials.GetMetaData(eventId, CardsLiveOpConst.SeasonalPackGrantedKey, false);

    public void SetSeasonalPackGranted(string eventId, bool value) => tutorials.SetMetaData(eventId, CardsLiveOpConst.SeasonalPackGrantedKey, value);

    /// <summary>
    /// The start pop-up is recorded under ReCompletePopup; the getter and setter must keep using
    /// the same key, or recorded showings would be lost.
    /// </summary>
    public bool IsEventStartPopupShown(string eventId) => tutorials.GetMetaData(eventId, CardsLiveOpConst.ReCompletePopup, false);

    public void SetEventStartPopupShown(string eventId, bool value) => tutorials.SetMetaData(eventId, CardsLiveOpConst.ReCompletePopup, value);
}
