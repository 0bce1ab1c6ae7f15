namespace Oravine.Game.Play.AreYouSure;

/// <summary>
/// What the pop-up's buttons do. Each reason has a play-on for coins, which opens the store and leaves the pop-up when they
/// don't suffice, and one that follows a watched video.
/// </summary>
public interface IAreYouSureActions
{
    void OutOfSpacePlayOn();
    void OutOfSpaceAdsShown();

    void OutOfTimePlayOn();
    void OutOfTimeAdsShown();

    void BombPlayOn();
    void BombAdsShown();

    /// <summary>Uses one of the free play-ons that every player has at first.</summary>
    void FreeOutOfSpace();

    /// <summary>The player confirms leaving a running level.</summary>
    void QuitLevel();

    /// <summary>The player has declined every offer after a loss.</summary>
    void FailLevel();

    /// <summary>The player stays in the level.</summary>
    void Continue();

    void IcePlayOn();
    void IceAdsShown();

    void WeightPlayOn();
    void WeightAdsShown();

    void ConePlayOn();
    void ConeAdsShown();

    void LockedJellyPlayOn();
    void LockedJellyAdsShown();

    void CupcakeTrayPlayOn();
    void CupcakeTrayAdsShown();

    void CratePlayOn();
    void CrateAdsShown();

    void NestedJellyPlayOn();
    void NestedJellyAdsShown();
}
