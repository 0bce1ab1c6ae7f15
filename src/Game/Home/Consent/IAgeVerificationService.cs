namespace Oravine.Game.Home.Consent;

public interface IAgeVerificationService
{
    bool IsAdult { get; }
}
