// What nearly every file of the game and of its tests names.
global using System.Numerics;
global using Config;
global using Engine;
global using Kit;
global using Localize;
global using Logging;
global using Messengers;
global using PlayerData;
global using Resource;
global using UI;
global using VelBase.Singletons;
