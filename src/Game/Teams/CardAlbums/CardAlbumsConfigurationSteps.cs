/*
 * Hands two configuration sections to their holders, the unlock levels unchanged and the trading
 * settings by way of ApplyTrading.
 */
using System.Globalization;
using Oravine.Game.Base.Configuration.Steps;

namespace Oravine.Game.Teams.CardAlbums;

internal sealed class CardAlbumsConfigurationSteps(IUnlockLevelsData unlockLevels, ICardsTradingConfigDataProvider trading) : IConfigurationSteps
{
    public void AddAdminOnly(SectionSteps sections)
    {
        sections.Optional<Dictionary<string, int>>(14, "unlockLevels", unlockLevels.Initialize);
        sections.WhenPresent<CardsTradingConfig>(16, "cardsTrading", ApplyTrading);
    }

    /// <summary>
    /// The limit arrives as text. A missing or non-numeric one makes int.Parse throw before
    /// Initialize is reached.
    /// </summary>
    private void ApplyTrading(CardsTradingConfig config) =>
        trading.Initialize(int.Parse(config.Limit ?? "", CultureInfo.InvariantCulture), config.ResetsAtUtc, config.GroupLink, config.Enabled);
}
