using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Home.Profile.Community;

namespace Oravine.Game.Home.Profile;

internal sealed class ProfileConfigurationSteps(IProfanityWordsProvider profanityWords) : IConfigurationSteps
{
    public void AddKeys(KeySteps keys) =>
        keys.Document(75, "CommunityPopUpConfigDataModel", CommunityConfigData.GetInitialModel, CommunityConfigData.InitializeConfig);

    public void AddAdminOnly(SectionSteps sections) =>
        sections.Optional<ClientFiles>(15, "clientFiles", files => profanityWords.InitializeConfig(files?.ProfanityData?.Url));
}
