using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Home.Profile.SocialProof;

/// <summary>Tells on the win screen how tricky the level was that the player has won at the first try.</summary>
public sealed class SocialProofWinScreenUI : Plate
{
    private readonly Label _pillText = new() { Inset = new(40, 40, 0, 4), Style = Lettering.OneLine(44) };

    public SocialProofWinScreenUI() : base(Moulds.Pill, "Social proof")
    {
        (Size, Active) = (new(820, 84), false);
        Add(_pillText);
    }

    public void Show(SocialProofData data)
    {
        (Active, _pillText.Text) = (true, Text.Of(data.LevelWinLocalizationKey ?? "", SocialProofConst.FallbackText, data.LevelWinValue));
        this.PopIn();
    }

    public void Hide() => Active = false;
}

/// <summary>Checks a text's key before the text is shown.</summary>
public static class SocialProofValidationUtil
{
    /// <summary>Logs what is wrong with a key that has no text.</summary>
    public static bool IsLocalizationKeyValid(string? locKey, string uiComponentName, ILogger logger)
    {
        if (HasTranslation(locKey))
            return true;
        var fault = string.IsNullOrEmpty(locKey) ? "is not configured" : $"'{locKey}' not found";
        logger.Error($"Social proof {uiComponentName} localization key {fault}. UX is that user will not see social proof {uiComponentName}.", SocialProofConst.LogTag);
        return false;
    }

    public static bool HasTranslation(string? locKey) =>
        !string.IsNullOrEmpty(locKey) && LocalizationUtil.GetTranslationOrDefault(locKey, "") is { Length: > 0 } text && text != locKey;
}
