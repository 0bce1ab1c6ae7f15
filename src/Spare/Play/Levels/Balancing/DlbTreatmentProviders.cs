namespace Oravine.Game.Play.Levels.Balancing;

// The puzzle has no experience, batteries or bombs to ease, so it binds none of these.

/// <summary>Eases a level by the experience that it gives.</summary>
public interface IDlbXpTreatmentProvider;

/// <summary>Eases a level by adding batteries.</summary>
public interface IDlbBatteriesTreatmentProvider;

/// <summary>Eases a level by taking bombs out.</summary>
public interface IDlbBombTreatmentProvider;
