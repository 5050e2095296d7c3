using Pet;

namespace Effects;

/// <summary>Published when a timed gold buff starts, grows or ends.</summary>
public readonly record struct EffectCampaignGoldEarnMessage(bool isActive, CalculationType calculationType, float value);

/// <summary>Published when a timed dodge buff of the hero starts, grows or ends.</summary>
public readonly record struct EffectHeroDodgeMessage(bool isActive, CalculationType calculationType, float value);

/// <summary>Published when a timed buff of all pets starts or ends.</summary>
public readonly record struct EffectPetStatChangeMessage(bool isActive, EffectData effectData);

/// <summary>Published when a timed buff for one kind of pet starts or ends.</summary>
public readonly record struct EffectPetTypeStatChangeMessage(bool IsActive, PetType PetType, EffectData EffectData);
