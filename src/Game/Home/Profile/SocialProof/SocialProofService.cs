using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Home.Profile.SocialProof;

/// <summary>The fixed names and numbers of the figures that hard levels show.</summary>
public static class SocialProofConst
{
    public const string FeatureToggleName = "social_proof_enabled";
    public const string LogTag = "SocialProof";
    public const int BannerActionPriority = 100;

    /// <summary>For a key without a text.</summary>
    public const string FallbackText = "{0}%";
}

/// <summary>Knows the figure with which the level list introduces a level and praises its win.</summary>
public interface ISocialProofService
{
    bool IsEnabled();

    SocialProofData? GetSocialProofData(int levelIndex);

    /// <summary>Only during the first attempt, and for a level that has a figure.</summary>
    bool ShouldShow(int levelIndex);
}

/// <inheritdoc cref="ISocialProofService"/>
public sealed class SocialProofService(IConfigDefaultsService toggles, IExpertLevelsService expertLevels, ILevelAttemptNumberService attempts)
    : ISocialProofService
{
    public bool IsEnabled() => toggles.GetToggle(SocialProofConst.FeatureToggleName, false);

    public SocialProofData? GetSocialProofData(int levelIndex) => expertLevels.GetSocialProofData(levelIndex);

    public bool ShouldShow(int levelIndex) => IsEnabled() && attempts.GetLevelAttemptNumber() == 1 && GetSocialProofData(levelIndex) != null;
}

[RootInstaller]
public sealed class SocialProofServiceInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<SocialProofAnalyticsService>().AsInterfacesAndSelf();
        bind.Single<SocialProofService>().AsInterfaces();
        bind.Single<SocialProofInLevelViewRegistry>();
        bind.Single<SocialProofInLevelController>().AsInterfaces();
    }
}
