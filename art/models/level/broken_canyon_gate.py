"""The canyon's gate, broken."""
from kit import *

burst("canyon_gate", 22)
