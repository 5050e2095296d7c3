using Pet;

namespace Effects;

/// <summary>A timed gold buff starts or ends.</summary>
public readonly record struct EffectCampaignGoldEarnMessage(bool isActive, CalculationType calculationType, float value);

/// <summary>A timed dodge buff of the hero starts or ends.</summary>
public readonly record struct EffectHeroDodgeMessage(bool isActive, CalculationType calculationType, float value);

/// <summary>A timed buff of all pets starts or ends.</summary>
public readonly record struct EffectPetStatChangeMessage(bool isActive, EffectData effectData);

/// <summary>A timed buff of the pets of one kind starts or ends.</summary>
public readonly record struct EffectPetTypeStatChangeMessage(bool IsActive, PetType PetType, EffectData EffectData);
