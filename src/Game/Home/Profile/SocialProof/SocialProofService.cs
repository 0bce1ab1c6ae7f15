using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Home.Profile.SocialProof;

/// <summary>Knows how many players win a level at their first try.</summary>
public interface ISocialProofService
{
    bool IsEnabled();

    SocialProofData? GetSocialProofData(int levelIndex);

    /// <summary>Only during the first attempt, and for a level that has a figure.</summary>
    bool ShouldShow(int levelIndex);
}

public sealed class SocialProofService(IConfigDefaultsService toggles, IExpertLevelsService expertLevels, ILevelAttemptNumberService attempts)
    : ISocialProofService
{
    public bool IsEnabled() => toggles.GetToggle("social_proof_enabled", false);

    public SocialProofData? GetSocialProofData(int levelIndex) => expertLevels.GetSocialProofData(levelIndex);

    public bool ShouldShow(int levelIndex) => IsEnabled() && attempts.GetLevelAttemptNumber() == 1 && GetSocialProofData(levelIndex) != null;
}

[RootInstaller]
public sealed class SocialProofInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<SocialProofService>().AsInterfaces();
}
